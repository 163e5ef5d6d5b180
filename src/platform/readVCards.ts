import { type DeviceContact, deviceContact, type LabeledValue } from './DeviceContact';

interface Line {
  name: string;
  params: string;
  value: string;
}

/** Reads the file into which any phone exports its address book. */
export function readVCards(text: string): DeviceContact[] {
  return joinLines(text)
    .split(/^BEGIN:VCARD\s*$/im)
    .slice(1)
    .map((card) => readCard(card.split('\n').flatMap(readLine)));
}

function readCard(lines: Line[]): DeviceContact {
  const fieldOf = (name: string) => lines.find((line) => line.name === name)?.value ?? '';
  // "Modise;Naledi;;": in a name itself a "\" stands before the ";".
  const names = /^((?:\\.|[^\\;])*);?((?:\\.|[^\\;])*)/.exec(fieldOf('N')) ?? [];
  const [, familyName = '', givenName = ''] = names.map(unescapeText);
  return deviceContact({
    displayName: unescapeText(fieldOf('FN')) || `${givenName} ${familyName}`.trim(),
    givenName,
    familyName,
    phones: lines.filter((line) => line.name === 'TEL').map(readPhone),
  });
}

function readPhone({ params, value }: Line): LabeledValue {
  const label = /(?:^|;)(?:TYPE=)?(CELL|HOME|WORK|MAIN)/i.exec(params)?.[1]?.toLowerCase();
  return { label, value: value.replace(/^tel:/i, '').trim() };
}

/** Long lines go on in the next one, which begins with a blank or, in older files, follows a "=". A photo has thousands. */
function joinLines(text: string): string {
  return text
    .replace(/\r\n?/g, '\n')
    .replace(/^[^:\n]*QUOTED-PRINTABLE(.*=\n)+.*/gim, (lines) => lines.replaceAll('=\n', ''))
    .replace(/\n[ \t]/g, '');
}

function readLine(line: string): Line[] {
  const [, name, params = '', value = ''] = /^(?:[\w-]+\.)?([\w-]+)((?:;[^:]*)?):(.*)$/.exec(line) ?? [];
  if (!name) return [];
  return [
    {
      name: name.toUpperCase(),
      params: params.slice(1),
      value: /QUOTED-PRINTABLE/i.test(params) ? decodeQuoted(value) : value,
    },
  ];
}

/** "=C3=89ric" is "Éric". */
function decodeQuoted(text: string): string {
  const encoded = text.replaceAll('%', '%25').replace(/=([\dA-F]{2})/gi, '%$1');
  try {
    return decodeURIComponent(encoded);
  } catch {
    return text;
  }
}

function unescapeText(text: string): string {
  return text.replace(/\\n/gi, ' ').replace(/\\(.)/g, '$1').trim();
}
