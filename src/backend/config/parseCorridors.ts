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
  const rows: Record<string, unknown>[] = JSON.parse(text);
  return rows.map((row) => {
    const country = needText(row.country).toLowerCase();
    const currencies = row.currencies ?? row.currency ?? [];
    if (!Array.isArray(currencies)) throw new Error('A corridor without a list of currencies');
    return {
      initial: needText(row.initial ?? row.indicative).replace(/\D/g, ''),
      countryName: String(row.countryName ?? COUNTRY_NAMES[country] ?? country),
      country,
      key: String(row.key ?? `TRANS${country.toUpperCase()}`),
      currencies: currencies.map(needText),
    };
  });
}

function needText(value: unknown): string {
  if (typeof value !== 'string') throw new Error('A corridor without one of its texts');
  return value;
}
