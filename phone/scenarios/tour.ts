// Opens every screen and presses every button.
import { globSync } from "node:fs";
import { basename, join } from "node:path";
import { back, buttons, dragMap, open, press, texts } from "../person.ts";

/** How often a button is pressed again for the sake of those that it shows. */
const MOST_TRIES = 12;

interface Button {
  presses: number;
  /** The button whose press has shown this one. */
  opener: Button | null;
  /** How many presses lead here. */
  depth: number;
}

const folder = join(import.meta.dirname, "../../src/app");
const screens = globSync(["(tabs)/[a-z]*.tsx", "[a-z]*.tsx"], { cwd: folder })
  .map((file) => basename(file, ".tsx"))
  .sort();

const seen = new Map<string, Button>();
let last: Button | null = null;

function lookAt(label: string, title: string) {
  // The same label can do something else on another screen; numbers change all the time.
  const key = `${title}: ${label}`.replace(/\d+/g, "0");
  const button = seen.get(key) ?? { presses: 0, opener: last, depth: last ? last.depth + 1 : 0 };
  seen.set(key, button);
  return { label, button };
}

function buttonsInSight() {
  const [title = ""] = texts();
  // Another language would make all labels new.
  const labels = buttons().filter((label) => !label.startsWith("Language"));
  return labels.map((label) => lookAt(label, title));
}

const isFresh = ({ button }: { button: Button }) => button.presses === 0;

/** A button that wasn't pressed yet, else one that led to such a button. */
function chooseNext() {
  const inSight = buttonsInSight();
  const fresh = inSight.filter(isFresh);
  // What the last press has shown comes first.
  if (fresh.length > 0) return fresh.reduce((a, b) => (b.button.depth > a.button.depth ? b : a));
  const missed = [...seen.values()].filter(({ presses }) => presses === 0);
  const openers = new Set(missed.map(({ opener }) => opener));
  return inSight.find(({ button }) => openers.has(button) && button.presses < MOST_TRIES);
}

async function pressAll() {
  for (let next = chooseNext(); next; next = chooseNext()) {
    last = next.button;
    last.presses += 1;
    await press(next.label);
    await dragMap();
  }
}

async function tryScreen(screen: string) {
  await open(screen);
  // Some buttons leave the screen before all others were pressed.
  while (buttonsInSight().some(isFresh)) {
    await pressAll();
    await open(screen);
  }
  // Screens that stay open below the next one would slow it down.
  for (let i = 0; i < 3; i += 1) await back();
}

export default async function () {
  await press("Skip");
  for (const screen of screens) if (screen !== "language") await tryScreen(screen);
  // So few mean that the tour got stuck, for example at a dialog.
  if (seen.size < 500) throw new Error(`Only ${seen.size} buttons were found`);
  await open("language");
  for (const language of buttons().slice(1)) await press(language);
  await open("settings");
}
