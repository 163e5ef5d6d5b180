import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';

interface CountryFlagProps {
  /** Two letters, as in "bw". */
  country: string;
  size?: number;
}

/** A round flag. It is decoration: the number or the country's name stands beside it. */
export function CountryFlag({ country, size = 20 }: CountryFlagProps) {
  const address = `${container.get(AppConfig).serverBaseUrl}/flags/1x1/${encodeURIComponent(country.toLowerCase())}.svg`;
  return (
    <img
      src={address}
      alt=""
      width={size}
      height={size}
      loading="lazy"
      style={{ flexShrink: 0, borderRadius: '50%', boxShadow: '0 0 0 1px var(--color-outline)' }}
      onError={(event) => {
        event.currentTarget.style.visibility = 'hidden';
      }}
    />
  );
}
