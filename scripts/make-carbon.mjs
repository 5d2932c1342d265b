// Draws assets/carbon-fiber.png: a tile of woven carbon that repeats without a seam.
import { writeFileSync } from "node:fs";
import { crc32, deflateSync } from "node:zlib";

const SIZE = 172;
/** Each strand is this wide, passes over two others and then under two. */
const STRAND = 43 / 4;

function shade(x, y) {
  const column = Math.floor(x / STRAND);
  const row = Math.floor(y / STRAND);
  const warpOnTop = (column + row) % 4 < 2;
  const along = warpOnTop ? (x / STRAND) % 1 : (y / STRAND) % 1;
  // A strand is round: light along its middle, dark where it dives under the next.
  const round = Math.sin(along * Math.PI) ** 0.6;
  return Math.round((warpOnTop ? 12 : 20) + round * (warpOnTop ? 26 : 42));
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
