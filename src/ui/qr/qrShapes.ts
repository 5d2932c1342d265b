import encodeQR from "qr";

/** Diameter of a disc relative to its module. Scanners still read neighbouring discs as connected. */
const DISC_SHARE = 0.86;
/** Modules per side of a finder pattern. */
const FINDER = 7;

interface QrShapes {
  /** Size of one module. */
  cell: number;
  /** The dark modules outside the finders, as one path. */
  discs: string;
  /** The three finder patterns, in modules. */
  finders: readonly { col: number; row: number }[];
}

const rounded = (value: number) => Math.round(value * 100) / 100;

/**
 * Shapes of a QR code for a short text in capitals and digits, with enough error correction for a
 * logo in its middle.
 */
export function qrShapes(text: string, size: number): QrShapes {
  const framed = encodeQR(text, "raw", { ecc: "high", encoding: "alphanumeric", border: 1 });
  const rows = framed.slice(1, -1).map((row) => row.slice(1, -1));
  const count = rows.length;
  const cell = size / count;
  const far = count - FINDER;
  const isFinder = (column: number, row: number) =>
    (row < FINDER && (column < FINDER || column >= far)) || (row >= far && column < FINDER);
  const radius = rounded((cell * DISC_SHARE) / 2);
  const half = `a${radius} ${radius} 0 1 0 `;
  const discs = rows.flatMap((modules, row) =>
    modules.flatMap((isDark, column) => {
      if (!isDark || isFinder(column, row)) return [];
      const left = rounded((column + 0.5) * cell - radius);
      return `M${left} ${rounded((row + 0.5) * cell)}${half}${2 * radius} 0${half}${-2 * radius} 0`;
    }),
  );
  const finders = [
    { col: 0, row: 0 },
    { col: far, row: 0 },
    { col: 0, row: far },
  ];
  return { cell, discs: discs.join(""), finders };
}
