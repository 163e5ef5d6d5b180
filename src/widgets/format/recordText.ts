/** How records write themselves into the debug log. Names in angle brackets stand for their fields. */
const FORMS = {
  KbItem: 'KbItem{value: <value>, label: <label>, icon: <icon>, handler: <handler> }',
  ContactData:
    'ContactData(avatar: <avatar>, msisdn: <msisdn>, initial: <initial>, name: <name>, displayName: <displayName>, initials: <initials>, country: <country>, countryName: <countryName>, selected: <selected>, data: <data>)',
  CountryEntry:
    '{initial: <initial>, countryName: <countryName>, country: <country>, key: <key>, currency: <currencies>,}',
  ValueWithUnit: '{value: <value>, unit: <unit>}',
  IconListRow: '{label: <label>, data: <data>, icon: <icon>, owner: <owner>}',
  BalanceGroup: '{label: <label>, children: <children>}',
  TransferOption: '{key: <key>, value: <value>, label: <label>}',
  CatalogueNode:
    '{id: <id>, parentId: <parentId>, title: <title>, data: <data>,description: <description>, checked: <checked>, state: <state>, tags: <tags>, children: <children>}',
  FavoriteItem: '{name: <name>, value: <value>, extra: <extra>}',
} as const;

/** A record on one line. A key of the PIN pad has such a text too, which must never be logged once it is pressed. */
export function recordText(form: keyof typeof FORMS, record: object): string {
  return FORMS[form].replace(/<(\w+)>/g, (_mark, field: string) => valueText(Reflect.get(record, field)));
}

function valueText(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(valueText).join(', ')}]`;
  if (value === undefined || value === null) return 'null';
  if (typeof value !== 'object') return String(value);
  return `{${Object.entries(value)
    .map(([name, part]) => `${name}: ${valueText(part)}`)
    .join(', ')}}`;
}
