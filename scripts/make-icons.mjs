// Draws the launcher icons, the splash picture, the favicon and the notification's icon from the app's
// arrow, and the pictures of the launcher's shortcuts.
import { readFile, writeFile } from "node:fs/promises";
import { chromium } from "@playwright/test";
import { browserPath } from "./lib/browser.mjs";

/** Reads a text constant from the app's source, since Node can't import components. */
async function constantOf(file, name) {
  const source = await readFile(new URL(`../src/${file}`, import.meta.url), "utf8");
  return new RegExp(`const ${name} =\\s+"(.+)"`).exec(source)[1];
}

const PELLMORA_RED = await constantOf("geo/brandColors.ts", "PELLMORA_RED");
const M3_ARROW_PATH = await constantOf("ui/icons/M3Arrow.tsx", "M3_ARROW_PATH");
const PIN_PATH = await constantOf("mapTab/pick/CrosshairIcon.tsx", "PIN_PATH");

/** Font Awesome's magnifying glass. */
const GLASS_PATH =
  "M416 208c0 45.9-14.9 88.3-40 122.7L502.6 457.4c12.5 12.5 12.5 32.8 0 45.3s-32.8 12.5-45.3 0L330.7 376c-34.4 25.2-76.8 40-122.7 40C93.1 416 0 322.9 0 208S93.1 0 208 0S416 93.1 416 208zM208 352a144 144 0 1 0 0-288 144 144 0 1 0 0 288z";

const ARROW = [100, 100, M3_ARROW_PATH];
const PIN = [384, 512, PIN_PATH];
const GLASS = [512, 512, GLASS_PATH];

/** `share` is the size of the arrow relative to the picture. Launchers crop adaptive icons. */
const PICTURES = [
  { file: "../public/icon.png", size: 1024, share: 0.5, arrow: "#ffffff", ground: PELLMORA_RED },
  { file: "adaptive-icon.png", size: 1024, share: 0.34, arrow: "#ffffff" },
  { file: "splash.png", size: 512, share: 0.9, arrow: PELLMORA_RED },
  {
    file: "favicon.png",
    size: 64,
    share: 0.56,
    arrow: "#ffffff",
    ground: PELLMORA_RED,
    radius: 16,
  },
  // Alternative icons, and their previews in the settings.
  { file: "app-icons/foreground-dark.png", size: 1024, share: 0.34, arrow: PELLMORA_RED },
  {
    file: "app-icons/icon-light.png",
    size: 192,
    share: 0.5,
    arrow: "#ffffff",
    ground: PELLMORA_RED,
  },
  {
    file: "app-icons/icon-dark.png",
    size: 192,
    share: 0.5,
    arrow: PELLMORA_RED,
    ground: "#151414",
  },
  { file: "app-icons/icon-carbon.png", size: 192, share: 0.5, arrow: "#ffffff", ground: "#0a0a0a" },
  { file: "shortcut-mark-on-map.png", size: 432, share: 0.3, arrow: "#ffffff", shape: PIN },
  // The status bar uses only the alpha channel.
  { file: "notification.png", size: 96, share: 0.84, arrow: "#ffffff" },
  { file: "shortcut-search.png", size: 432, share: 0.27, arrow: "#ffffff", shape: GLASS },
];

const browser = await chromium.launch({ executablePath: await browserPath() });
const page = await browser.newPage();
for (const { file, size, share, arrow, ground, radius = 0, shape = ARROW } of PICTURES) {
  const [width, height, path] = shape;
  const scale = (size * share) / height;
  const [x, y] = [width, height].map((side) => (size - side * scale) / 2);
  const back = ground
    ? `<rect width="${size}" height="${size}" rx="${radius}" fill="${ground}"/>`
    : "";
  await page.setViewportSize({ width: size, height: size });
  await page.setContent(
    `<body style="margin:0"><svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" style="display:block">${back}<path transform="translate(${x} ${y}) scale(${scale})" fill-rule="evenodd" d="${path}" fill="${arrow}"/></svg>`,
  );
  const picture = await page.screenshot({ omitBackground: true });
  await writeFile(new URL(`../assets/${file}`, import.meta.url), picture);
}
await browser.close();
