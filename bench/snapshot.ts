import { defaultFields, type StateFields } from "@/store/fields";
import { snapshotText } from "@/store/snapshotText";
import { useAppStore } from "@/store/appStore";
import type { Pin, Trail } from "@/store/types";
import { type Figure, quickestMs } from "./lib/figures.ts";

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

/** A person with fifty long walks changes one pin. */
function writeAfterOneChange(): Figure {
  const state: StateFields = {
    ...defaultFields(),
    pins: Array.from({ length: 50 }, (_, index) => pin(index)),
    trails: Object.fromEntries(
      Array.from({ length: 50 }, (_, index) => [`pin${index}`, trail(index)]),
    ),
  };
  snapshotText(state);
  let text = "";
  const writeAgain = () => {
    state.pins = state.pins.with(3, { ...state.pins[3]!, name: `Changed ${performance.now()}` });
    text = snapshotText(state);
    // A text made of parts is put together when it is first read through, as storing it does.
    text.indexOf("\u0000");
  };
  const [ours, plain] = quickestMs(20, writeAgain, () => void JSON.stringify(state));
  return {
    name: "snapshot after one changed record, against JSON.stringify of the whole state",
    value: ours / plain,
    goal: 0.2,
    note: `${ours.toFixed(1)} ms for ${(text.length / 1e6).toFixed(1)} MB`,
  };
}

function changeOnePinOf2000(): Figure {
  useAppStore.setState({ pins: Array.from({ length: 2000 }, (_, index) => pin(index)) });
  let favorite = false;
  const [ms] = quickestMs(99, () => {
    favorite = !favorite;
    useAppStore.getState().updatePin("pin1500", { favorite });
  });
  return { name: "change of one pin among 2,000", value: ms, unit: "ms", goal: 1 };
}

export default async function bench(): Promise<Figure[]> {
  return [writeAfterOneChange(), changeOnePinOf2000()];
}
