import { encodeQR } from 'qr';

/** The dark cells of a text's QR code as one outline, in a square of `cells` units without margin. */
export function qrPath(text: string): { cells: number; path: string } {
  // The encoder insists on a margin.
  const rows = encodeQR(text, 'raw', { border: 1 })
    .slice(1, -1)
    .map((row) => row.slice(1, -1));
  let path = '';
  rows.forEach((row, y) => {
    for (let x = row.indexOf(true); x >= 0; ) {
      const gap = row.indexOf(false, x);
      const end = gap < 0 ? row.length : gap;
      path += `M${x} ${y}H${end}v1H${x}z`;
      x = row.indexOf(true, end);
    }
  });
  return { cells: rows.length, path };
}
