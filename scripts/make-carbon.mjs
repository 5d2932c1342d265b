// Draws assets/carbon-fiber.png: a tile of woven carbon that repeats without a seam.
import { writeFileSync } from "node:fs";
import { crc32, deflateSync } from "node:zlib";

/** Twice the displayed size, for high-density screens. */
const SIZE = 344;
const STRANDS = 32;

/** Brightness across a strand: light in the middle, dark at its edges. */
const bulge = (at) => Math.sin((at % 1) * Math.PI) ** 0.7;

function shade(x, y) {
  const [across, down] = [(x * STRANDS) / SIZE, (y * STRANDS) / SIZE];
  const [column, row] = [Math.floor(across), Math.floor(down)];
  // Each strand passes over two others and then under two.
  const isUpright = (column + row) % 4 < 2;
  return isUpright
    ? Math.round(8 + 44 * bulge(across) * bulge((column + down) / 2))
    : Math.round(8 + 92 * bulge(down) * bulge((row + across) / 2));
}

function chunk(type, data) {
  const body = Buffer.concat([Buffer.from(type, "latin1"), data]);
  const out = Buffer.alloc(body.length + 8);
  out.writeUInt32BE(data.length, 0);
  body.copy(out, 4);
  out.writeUInt32BE(crc32(body), body.length + 4);
  return out;
}

const rows = Buffer.alloc(SIZE * (SIZE + 1));
for (let y = 0; y < SIZE; y++) {
  for (let x = 0; x < SIZE; x++) rows[y * (SIZE + 1) + x + 1] = shade(x, y);
}
const header = Buffer.alloc(13);
header.writeUInt32BE(SIZE, 0);
header.writeUInt32BE(SIZE, 4);
header[8] = 8; // bits of a grey pixel

writeFileSync(
  new URL("../assets/carbon-fiber.png", import.meta.url),
  Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    chunk("IHDR", header),
    chunk("IDAT", deflateSync(rows, { level: 9 })),
    chunk("IEND", Buffer.alloc(0)),
  ]),
);
