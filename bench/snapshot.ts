/*
 * Measures saving and loading with many pins and long walks, and the change of one pin in the
 * app's store. changedEntries turns the difference of two states into texts, and withEntries makes
 * a state of them again, without a real storage between. One rename follows such a load and the
 * next builds on its result, so that their sizes can be compared.
 */
import { useAppStore } from "@/store/appStore";
import { defaultFields, type StateFields } from "@/store/fields";
import { changedEntries, withEntries } from "@/store/saving/entries";
import type { Pin, Trail } from "@/store/types";
import { type Figure, quickestMs } from "./lib/figures.ts";

const PINS = 2000;
const TRAILS = 50;

const pin = (index: number): Pin => ({
  id: `pin${index}`,
  name: `Pin ${index}`,
  latitude: 47 + index / 1000,
  longitude: 8,
  category: "location-dot",
  photoUri: null,
  createdAt: index,
  unseen: true,
});

/**
 * The odd divisors give coordinates with many decimals and thus long texts. Round ones such as
 * 100,000 would make the walks smaller and quicker to parse.
 */
const trail = (index: number): Trail => ({
  pinId: `pin${index}`,
  points: Array.from({ length: 5000 }, (_, at) => ({
    latitude: 47 + at / 99_991,
    longitude: 8 + index / 9973,
    t: 1_700_000_000_000 + at * 3000,
    accuracy: 5.25,
  })),
  startedAt: 0,
  endedAt: 1,
  intervalM: 3,
});

interface Cost {
  ms: number;
  bytes: number;
}

function rename(state: StateFields, number: number): [StateFields, Cost] {
  // Copies the array and one pin; the others stay the same objects. The old state must not change,
  // since it is what the new one is compared with.
  const pins = state.pins.with(3, { ...state.pins[3]!, name: `Renamed ${number}` });
  const renamed = { ...state, pins };
  const begin = performance.now();
  const texts = changedEntries(state, renamed).put.flat().join("");
  // Encoded before the time is taken, so the milliseconds include joining and encoding.
  const bytes = new TextEncoder().encode(texts).length;
  return [renamed, { bytes, ms: performance.now() - begin }];
}

/** Cost of renaming a pin after a start, and of renaming it again. */
function renameBesideWalks(): Figure[] {
  const before = defaultFields();
  const state: StateFields = {
    ...before,
    pins: Array.from({ length: PINS }, (_, index) => pin(index)),
    trails: Object.fromEntries(
      Array.from({ length: TRAILS }, (_, index) => [`pin${index}`, trail(index)]),
    ),
  };
  // Against the defaults, the difference holds all pins and walks, as a full storage would.
  const stored = changedEntries(before, state);
  // The numbers 2 and 3 give names of equal length, so the ratio is exactly 1 if both renames
  // write the same entries. A first write that included the walks again would be far above it.
  const [renamed, first] = rename(withEntries(before, stored).fields, 2);
  const [, later] = rename(renamed, 3);
  // If parsing takes 50 ms, loading may take 10, which leaves no time to parse every text.
  const [loadMs, parseMs] = quickestMs(
    5,
    () => withEntries(before, stored, () => {}),
    () => stored.put.map(([, text]) => JSON.parse(text)),
  );
  const inWords = ({ bytes, ms }: Cost) => `${(bytes / 1000).toFixed(1)} KB in ${ms.toFixed(2)} ms`;
  return [
    {
      name: "written for a pin renamed among 2,000, beside 50 walks of 5,000 points",
      value: later.bytes / 1000,
      unit: "KB",
      // One text holds all pins and settings. Writing it again takes about a millisecond.
      goal: 300,
    },
    {
      name: "the first write after a start, against the next one",
      value: first.bytes / later.bytes,
      goal: 1,
      note: `${inWords(first)}, then ${inWords(later)}`,
    },
    {
      name: "loading these pins and walks, against parsing all their texts",
      value: loadMs / parseMs,
      goal: 0.2,
      note: `${loadMs.toFixed(1)} ms`,
    },
  ];
}

function changeOnePin(): Figure {
  // Replaces the pins of the shared store and leaves them there.
  useAppStore.setState({ pins: Array.from({ length: PINS }, (_, index) => pin(index)) });
  let favorite = false;
  const [ms] = quickestMs(99, () => {
    // Switches each time, so that each run is a real change.
    favorite = !favorite;
    useAppStore.getState().updatePin("pin1500", { favorite });
  });
  return { name: "change of one pin among 2,000", value: ms, unit: "ms", goal: 1 };
}

export default async function bench(): Promise<Figure[]> {
  return [...renameBesideWalks(), changeOnePin()];
}
