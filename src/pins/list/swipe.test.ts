/*
 * Checks the two halves of a row swipe: `moveSwipe`, which follows the finger, and `commitsSwipe`,
 * which decides on release. `drag` feeds a series of offsets through the first, passing each state
 * on to the next move as a real drag would. The release cases start from a given state instead.
 */
import { expect, test } from "vitest";
import { commitsSwipe, moveSwipe, type SwipeOffer, type SwipeState } from "./swipe";

/**
 * At this width a row arms between 79 and 81 px, which is why the cases use those offsets.
 */
const WIDTH = 400;
/**
 * With -1 a drag to negative offsets deletes and one to positive offsets favourites; 1 swaps them.
 */
const both: SwipeOffer = { deleteSign: -1, canDelete: true, canFavorite: true };

/** Drags a row through the offsets: what it shows at the end, and the offsets that ticked. */
function drag(offsets: number[], offer: Partial<SwipeOffer> = {}) {
  let state: SwipeState = { side: null, armed: false };
  let offsetPx = 0;
  // The filter also drives the drag: its callback updates the state, so the offsets must run in
  // order.
  const ticks = offsets.filter((translation) => {
    const move = moveSwipe(state, translation, WIDTH, { ...both, ...offer });
    state = { side: move.side, armed: move.armed };
    offsetPx = move.offsetPx;
    return move.crossed;
  });
  return { ...state, offsetPx, ticks };
}

// Going from armed on one side straight to armed on the other doesn't tick again. Towards a side
// that is off, the row stays at 0 and keeps its previous side, but an armed row still ticks as it
// disarms.
test.each<[string, number[], Partial<SwipeOffer>, ReturnType<typeof drag>]>([
  ["short of the distance", [-79], {}, { side: "delete", armed: false, offsetPx: -79, ticks: [] }],
  [
    "out and back",
    [-81, -79],
    {},
    { side: "delete", armed: false, offsetPx: -79, ticks: [-81, -79] },
  ],
  [
    "across to the other side",
    [-81, 20],
    {},
    { side: "favorite", armed: false, offsetPx: 20, ticks: [-81] },
  ],
  [
    "from armed to armed",
    [-81, 81],
    {},
    { side: "favorite", armed: true, offsetPx: 81, ticks: [-81] },
  ],
  [
    "right to left",
    [81],
    { deleteSign: 1 },
    { side: "delete", armed: true, offsetPx: 81, ticks: [81] },
  ],
  [
    "towards a side that is off",
    [30, -90],
    { canDelete: false },
    { side: "favorite", armed: false, offsetPx: 0, ticks: [] },
  ],
  [
    "armed, then at once past the start",
    [90, -90],
    { canDelete: false },
    { side: "favorite", armed: false, offsetPx: 0, ticks: [90, -90] },
  ],
])("%s", (_, offsets, offer, expected) => {
  expect(drag(offsets, offer)).toEqual(expected);
});

// An armed row commits even at rest. A fling commits an unarmed one only if it points the same way
// as the offset and the row has moved far enough: -45 passes, -35 doesn't, however fast. Without a
// side nothing commits.
test.each<[string, SwipeState, offset: number, velocity: number, sign: 1 | -1, commits: boolean]>([
  ["slow, short", { side: "delete", armed: false }, -79, -100, -1, false],
  ["slow, far enough", { side: "delete", armed: true }, -81, 0, -1, true],
  ["flung", { side: "delete", armed: false }, -45, -1001, -1, true],
  ["flung too early", { side: "delete", armed: false }, -35, -1500, -1, false],
  ["flung back", { side: "delete", armed: false }, -45, 1500, -1, false],
  ["flung to the favourites", { side: "favorite", armed: false }, 45, 1500, -1, true],
  ["flung right to left", { side: "delete", armed: false }, 45, 1500, 1, true],
  ["never moved", { side: null, armed: false }, 0, 2000, -1, false],
])("released %s", (_, state, offset, velocity, sign, expected) => {
  expect(commitsSwipe(state, offset, WIDTH, velocity, sign)).toBe(expected);
});
