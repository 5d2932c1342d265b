// Draws the images of the map layers. Two are signed distance fields, which a layer can colour and
// outline at any size.
import { mkdir, readFile, writeFile } from "node:fs/promises";
import { chromium } from "@playwright/test";
import { ICONS } from "../src/marks/icons.ts";
import { GLYPHS } from "../src/ui/icons/glyphs.ts";
import { browserPath } from "./lib/browser.mjs";

const TREE = "\uf1bb";
const glyphs = await readFile(new URL("../assets/fonts/FontAwesome6-solid.ttf", import.meta.url));

const browser = await chromium.launch({ executablePath: await browserPath() });
const page = await browser.newPage();

/**
 * The page returns pictures as data URLs, whose part after the comma is the PNG in base64. The
 * target folder must exist, as writeFile doesn't create one.
 */
async function save(name, dataUrl) {
  const file = new URL(`../assets/map-icons/${name}.png`, import.meta.url);
  await writeFile(file, Buffer.from(dataUrl.split(",")[1], "base64"));
}

/**
 * A rounded box as a distance field; with a `radius` of half its height it is a disc. The margin is
 * for the outline; a wider one would keep other symbols away.
 */
function mask(box) {
  // This function runs in the page and not in Node, so it sees only the box passed as its argument
  // and has to declare its constants itself.
  return page.evaluate(({ width, height, radius, margin }) => {
    // Range of the distances in px, and the alpha value of the edge, as the map engine expects
    // them.
    const REACH = 8;
    const EDGE = 0.75;
    const canvas = document.createElement("canvas");
    canvas.width = width + 2 * margin;
    canvas.height = height + 2 * margin;
    const context = canvas.getContext("2d");
    const picture = context.createImageData(canvas.width, canvas.height);
    for (let y = 0; y < canvas.height; y++) {
      for (let x = 0; x < canvas.width; x++) {
        // Both are measured from the pixel's centre to a core that is smaller than the box by the
        // radius on each side; its corners are the centres of the rounded corners. For the shield
        // of 28 by 20 with radius 5 the core is 18 by 10.
        const dx = Math.abs(x + 0.5 - canvas.width / 2) - width / 2 + radius;
        const dy = Math.abs(y + 0.5 - canvas.height / 2) - height / 2 + radius;
        const outside = Math.hypot(Math.max(dx, 0), Math.max(dy, 0));
        // Negative inside the box. At the shield's middle dx is -8.5 and dy is -4.5, so the
        // distance is 0 - 4.5 - 5 = -9.5.
        const distance = outside + Math.min(Math.max(dx, dy), 0) - radius;
        // Alpha falls to 0 at 6 px outside the edge and reaches 1 at 2 px inside it.
        const alpha = Math.min(1, Math.max(0, EDGE - distance / REACH));
        picture.data.set([255, 255, 255, Math.round(alpha * 255)], 4 * (y * canvas.width + x));
      }
    }
    context.putImageData(picture, 0, 0);
    return canvas.toDataURL();
  }, box);
}

await save("route-dot", await mask({ width: 7, height: 7, radius: 3.5, margin: 2.5 }));
await save("road-shield", await mask({ width: 28, height: 20, radius: 5, margin: 2 }));
await save(
  "poi-park",
  await page.evaluate(
    async ({ font, tree }) => {
      // The face stays registered in the page, and the badges below draw with it too, so this
      // picture has to come before them.
      const face = new FontFace("Glyphs", `url(data:font/ttf;base64,${font})`);
      document.fonts.add(await face.load());
      const SIZE = 64;
      const canvas = document.createElement("canvas");
      canvas.width = canvas.height = SIZE;
      const context = canvas.getContext("2d");
      context.fillStyle = "#4f8f69";
      context.arc(SIZE / 2, SIZE / 2, SIZE / 2 - 1, 0, 2 * Math.PI);
      context.fill();
      context.fillStyle = "#ffffff";
      context.font = "34px Glyphs";
      context.textAlign = "center";
      context.textBaseline = "middle";
      context.fillText(tree, SIZE / 2, SIZE / 2 + 1);
      return canvas.toDataURL();
    },
    { font: glyphs.toString("base64"), tree: TREE },
  ),
);

/** A disc with a cut-out glyph, as a distance field. */
function badge(glyph) {
  return page.evaluate((text) => {
    const [SIZE, RADIUS, GLYPH_SIZE] = [40, 17, 19];
    const [REACH, EDGE] = [8, 0.75];
    // Distances are measured on an enlarged drawing, for subpixel accuracy.
    const SCALE = 4;
    const side = SIZE * SCALE;
    const large = document.createElement("canvas");
    large.width = large.height = side;
    const pen = large.getContext("2d");
    pen.arc(side / 2, side / 2, RADIUS * SCALE, 0, 2 * Math.PI);
    pen.fill();
    // From here on drawing erases, so the glyph becomes a hole in the disc.
    pen.globalCompositeOperation = "destination-out";
    pen.font = `${GLYPH_SIZE * SCALE}px Glyphs`;
    pen.textAlign = "center";
    // Centres the glyph's ink instead of its line box. With 60 above the baseline and 4 below, the
    // baseline goes 28 below the middle and the ink reaches 32 either way.
    const { actualBoundingBoxAscent: up, actualBoundingBoxDescent: down } = pen.measureText(text);
    pen.fillText(text, side / 2, side / 2 + (up - down) / 2);
    const { data } = pen.getImageData(0, 0, side, side);
    // Positions beyond the drawing count as empty; without the bounds, an x past the right side
    // would read the next row.
    const isFilled = (x, y) =>
      x >= 0 && y >= 0 && x < side && y < side && data[4 * (y * side + x) + 3] > 127;

    const canvas = document.createElement("canvas");
    canvas.width = canvas.height = SIZE;
    const context = canvas.getContext("2d");
    const picture = context.createImageData(SIZE, SIZE);
    const far = REACH * SCALE;
    for (let at = 0; at < SIZE * SIZE; at++) {
      // The middle of the pixel's 4 by 4 block in the enlarged drawing: column 0 is at 2, column
      // 39 at 158.
      const x = (at % SIZE) * SCALE + SCALE / 2;
      const y = Math.floor(at / SIZE) * SCALE + SCALE / 2;
      const inside = isFilled(x, y);
      // The search is capped at 8 px, which loses nothing, since alpha is already 0 or 1 at that
      // distance.
      let nearest = far * far;
      for (let dy = -far; dy <= far; dy++) {
        for (let dx = -far; dx <= far; dx++) {
          const squared = dx * dx + dy * dy;
          if (squared < nearest && isFilled(x + dx, y + dy) !== inside) nearest = squared;
        }
      }
      const distance = ((inside ? -1 : 1) * Math.sqrt(nearest)) / SCALE;
      const alpha = Math.min(1, Math.max(0, EDGE - distance / REACH));
      picture.data.set([255, 255, 255, Math.round(alpha * 255)], 4 * at);
    }
    context.putImageData(picture, 0, 0);
    return canvas.toDataURL();
  }, glyph);
}

await mkdir(new URL("../assets/map-icons/pins/", import.meta.url), { recursive: true });
// Several marks may share a glyph, which is then drawn once.
for (const name of new Set(Object.values(ICONS).map(({ faName }) => faName))) {
  await save(`pins/${name}`, await badge(String.fromCodePoint(GLYPHS[name])));
}
await browser.close();
