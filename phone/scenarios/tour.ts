// Opens every screen and presses every button.
import { globSync } from "node:fs";
import { basename, join } from "node:path";
import { back, buttons, dragMap, open, press, texts } from "../person.ts";

const MOST_PRESSES = 200;
const MOST_TRIES = 8;

interface Button {
  presses: number;
  /** The button whose press has shown this one. */
  opener: Button | null;
  /** How many presses lead here. */
  depth: number;
}

const folder = join(import.meta.dirname, "../../src/app");
const screens = globSync(["(tabs)/[a-z]*.tsx", "[a-z]*.tsx"], { cwd: folder })
  .sort()
  .map((file) => basename(file, ".tsx"));

const seen = new Map<string, Button>();
let last: Button | null = null;

function lookAt(label: string, screen: string) {
  // The same label can do something else on another screen; numbers change all the time.
  const key = `${screen}: ${label}`.replace(/\d+/g, "0");
  const button = seen.get(key) ?? { presses: 0, opener: last, depth: last ? last.depth + 1 : 0 };
  seen.set(key, button);
  return { label, button };
}

/** A button that wasn't pressed yet, else one that led to such a button. */
function chooseNext() {
  const [screen = ""] = texts();
  const inSight = buttons().map((label) => lookAt(label, screen));
  const fresh = inSight.filter(({ button }) => button.presses === 0);
  // What the last press has shown comes first.
  if (fresh.length > 0) return fresh.reduce((a, b) => (b.button.depth > a.button.depth ? b : a));
  const missed = [...seen.values()].filter(({ presses }) => presses === 0);
  const openers = new Set(missed.map(({ opener }) => opener));
  return inSight.find(({ button }) => openers.has(button) && button.presses < MOST_TRIES);
}

async function pressAll() {
  for (let i = 0; i < MOST_PRESSES; i += 1) {
    const next = chooseNext();
    if (!next) return;
    last = next.button;
    last.presses += 1;
    await press(next.label);
    await dragMap();
  }
}

export default async function () {
  await press("Skip");
  for (const screen of screens) {
    await open(screen);
    await pressAll();
    // Screens that stay open below the next one would slow it down.
    for (let i = 0; i < 3; i += 1) await back();
  }
  // Far fewer than usual: something was in the way.
  if (seen.size < 500) throw new Error(`Only ${seen.size} buttons were found`);
}
