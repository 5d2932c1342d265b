#!/usr/bin/env node
// Makes the map's glyph ranges in services/fonts/glyphs from the app's own face, and Noto Sans for
// letters that it lacks. Needs the unpacked npm packages fontnik, @expo-google-fonts/noto-sans and
// @expo-google-fonts/noto-sans-arabic, in the node_modules of a folder:
//
//     make-glyphs.mjs FOLDER
//
// Map engines draw Chinese, Japanese and Korean with the system's own faces and never ask for them.
import { copyFileSync, mkdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { createRequire } from "node:module";
import { join, resolve } from "node:path";
import { fileURLToPath } from "node:url";
import { promisify } from "node:util";

const packages = createRequire(resolve(process.argv[2] ?? ".", "package.json"));
const fontnik = packages("fontnik");
const root = fileURLToPath(new URL("..", import.meta.url));
const out = join(root, "services", "fonts", "glyphs");

const noto = (name, weight) =>
  packages.resolve(
    `@expo-google-fonts/noto-sans${name && `-${name.toLowerCase()}`}/${weight}/NotoSans${name}_${weight}.ttf`,
  );

const STACKS = {
  regular: {
    faces: [
      join(root, "assets/fonts/GoogleSansFlex_400Regular_ROND60.ttf"),
      noto("", "400Regular"),
      noto("Arabic", "400Regular"),
    ],
    // Latin, Greek, Cyrillic, Hebrew, Arabic with its joined forms, Vietnamese, signs.
    ranges: [0, 256, 512, 768, 1024, 1280, 1536, 7680, 8192, 8448, 64256, 65024],
  },
  // Bold text is only used for road numbers.
  bold: {
    faces: [join(root, "assets/fonts/GoogleSansFlex_700Bold_ROND60.ttf"), noto("", "700Bold")],
    ranges: [0, 256, 1024],
  },
};

rmSync(out, { recursive: true, force: true });
for (const [name, { faces, ranges }] of Object.entries(STACKS)) {
  mkdirSync(join(out, name), { recursive: true });
  const fonts = faces.map((face) => readFileSync(face));
  for (const start of ranges) {
    const end = start + 255;
    const layers = await Promise.all(
      fonts.map((font) => promisify(fontnik.range)({ font, start, end })),
    );
    const glyphs = await promisify(fontnik.composite)(layers);
    writeFileSync(join(out, name, `${start}-${end}.pbf`), glyphs);
  }
}
copyFileSync(
  packages.resolve("@expo-google-fonts/noto-sans/LICENSE_FONT"),
  join(out, "NotoSans-LICENSE.txt"),
);
