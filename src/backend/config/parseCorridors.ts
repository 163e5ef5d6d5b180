import { type Fields, readRows, textOf, textsOf } from '../../core/values/fieldReaders';

/** A country that money can be sent to. */
export interface CountryEntry {
  /** Calling code, digits only. */
  initial: string;
  countryName: string;
  /** Two letters, lower case. */
  country: string;
  key: string;
  currencies: readonly string[];
  code?: string;
}

/** Corridors that come without a name. */
const COUNTRY_NAMES: Readonly<Record<string, string>> = {
  ml: 'Mali',
  bf: 'Burkina Faso',
  zw: 'Zimbabwe',
  ci: "Côte d'Ivoire",
  sn: 'Sénégal',
  tg: 'Togo',
  gw: 'Guinée-Bissau',
  ne: 'Niger',
  gn: 'Guinée',
  fr: 'France',
};

export function parseCorridors(text: string): CountryEntry[] {
  return readRows(JSON.parse(text), readCorridor);
}

/** A row without a calling code is nobody's country: every number would begin with it. */
function readCorridor(row: Fields): CountryEntry | undefined {
  const initial = textOf(row.initial ?? row.indicative)?.replace(/\D/g, '');
  const country = textOf(row.country)?.toLowerCase();
  const currencies = row.currencies ?? row.currency ?? [];
  if (!initial || !country || !Array.isArray(currencies)) return undefined;
  return {
    initial,
    countryName: textOf(row.countryName) ?? COUNTRY_NAMES[country] ?? country,
    country,
    key: textOf(row.key) ?? `TRANS${country.toUpperCase()}`,
    currencies: textsOf(currencies),
  };
}
