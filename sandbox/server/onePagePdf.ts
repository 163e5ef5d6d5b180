/**
 * Writes a PDF by hand as one string: it places the text, wraps it in five numbered objects and
 * closes with a table of where each object starts. Lengths and places are counted in characters,
 * so the string has to be stored as Latin-1 for them to hold as bytes.
 */
const LEFT = 60;
const TOP = 780;
const LINE = 18;
const COLUMN = 100;

/** The smallest file that a PDF reader opens: lines on one page, one character a byte. A tab leads to the next column. */
export function onePagePdf(lines: readonly string[]): string {
  const shown = lines.flatMap((line, row) =>
    line.split('\t').map((cell, column) => {
      // PDF measures upwards from the bottom edge, so later rows get smaller numbers: row 2,
      // column 1 stands at 160, 744.
      const place = `1 0 0 1 ${LEFT + column * COLUMN} ${TOP - row * LINE} Tm`;
      return `${place} (${inWesternLetters(cell).replace(/[\\()]/g, '\\$&')}) Tj`;
    }),
  );
  const text = `BT /F1 11 Tf\n${shown.join('\n')}\nET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding >>',
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    // Taken before the object is added: the first starts at 0000000009, right behind the nine
    // characters of the heading.
    const place = String(file.length).padStart(10, '0');
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${place} 00000 n \n`;
  });
  const count = objects.length + 1;
  const table = `xref\n0 ${count}\n0000000000 65535 f \n${places.join('')}`;
  return `${file}${table}trailer\n<< /Size ${count} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`;
}

/**
 * The narrow space goes first, or the last step would make it a question mark.
 */
function inWesternLetters(text: string): string {
  return text
    .replace(/\u202f/g, '\xa0')
    .replace(/’/g, "'")
    .replace(/[^ -~\xa0-\xff]/g, '?');
}
