import { crc32, deflateSync } from "node:zlib";
import { toLatitude, toLongitude } from "../earth/mercator.ts";
import { heightM } from "../earth/relief.ts";

const SIZE = 256;

/** At lower zooms, the rivers of half a continent would be needed. */
const WATERS_FROM_ZOOM = 7;

/** A PNG with heights as colours: red × 256 + green + blue / 256 − 32768 m. */
export function makeTerrain(z: number, x: number, y: number): Uint8Array {
  const rows = Buffer.alloc(SIZE * (1 + SIZE * 3));
  const scale = 2 ** -z / SIZE;
  let at = 0;
  for (let row = 0; row < SIZE; row++) {
    at++;
    const latitude = toLatitude((y * SIZE + row + 0.5) * scale);
    for (let column = 0; column < SIZE; column++) {
      const longitude = toLongitude((x * SIZE + column + 0.5) * scale);
      const value = Math.round((heightM(latitude, longitude, z >= WATERS_FROM_ZOOM) + 32768) * 256);
      at = rows.writeUIntBE(value, at, 3);
    }
  }
  return png(rows);
}

function png(rows: Buffer): Uint8Array {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(SIZE, 0);
  header.writeUInt32BE(SIZE, 4);
  // Eight bits each for red, green and blue.
  header.set([8, 2], 8);
  return Buffer.concat([
    Buffer.from("\x89PNG\r\n\x1a\n", "latin1"),
    chunk("IHDR", header),
    chunk("IDAT", deflateSync(rows, { level: 3 })),
    chunk("IEND", Buffer.alloc(0)),
  ]);
}

function chunk(name: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(name, "latin1"), data]);
  const ends = Buffer.alloc(8);
  ends.writeUInt32BE(data.length, 0);
  ends.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([ends.subarray(0, 4), body, ends.subarray(4)]);
}
