#!/usr/bin/env node
// Makes the map's glyph ranges in services/fonts/glyphs from the app's own face, and Noto Sans for
// letters that it lacks. Needs the unpacked npm packages fontnik, @expo-google-fonts/noto-sans and
// its variants noto-sans-arabic, -armenian, -georgian, -hebrew and -thai, in the node_modules of a
// folder:
//
//     make-glyphs.mjs FOLDER
//
// Map engines draw Chinese, Japanese and Korean with the system's own faces and never ask for them.
import { mkdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { createRequire } from "node:module";
import { join, resolve } from "node:path";
import { fileURLToPath } from "node:url";
import { promisify } from "node:util";

const packages = createRequire(resolve(process.argv[2] ?? ".", "package.json"));
const fontnik = packages("fontnik");
const root = fileURLToPath(new URL("..", import.meta.url));
const out = join(root, "services", "fonts", "glyphs");

/** The Noto Sans faces, by the script in their names. The one without has Latin, Greek and Cyrillic. */
const NOTO = ["", "Arabic", "Armenian", "Georgian", "Hebrew", "Thai"];
const notoFile = (name, file) =>
  packages.resolve(`@expo-google-fonts/noto-sans${name && `-${name.toLowerCase()}`}/${file}`);
const noto = (name, weight) => notoFile(name, `${weight}/NotoSans${name}_${weight}.ttf`);

const STACKS = {
  regular: {
    faces: [
      join(root, "assets/fonts/GoogleSansFlex_400Regular_ROND60.ttf"),
      ...NOTO.map((name) => noto(name, "400Regular")),
    ],
    // Latin, Greek, Cyrillic, Armenian, Hebrew, Arabic with its joined forms, Thai, Georgian,
    // Vietnamese, signs.
    ranges: [0, 256, 512, 768, 1024, 1280, 1536, 3584, 4096, 7680, 8192, 8448, 64256, 65024],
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

// The licences of the Noto Sans faces differ only in their first line, which names the authors.
const licences = NOTO.map((name) =>
  readFileSync(notoFile(name, "LICENSE_FONT"), "utf8").split("\n"),
);
const authors = licences.map(([author]) => author);
writeFileSync(join(out, "NotoSans-LICENSE.txt"), [...authors, ...licences[0].slice(1)].join("\n"));
