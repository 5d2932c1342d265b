/*
 * Places houses around the blocks of a district plan. The use and density of a block choose a row
 * of sizes, and buildingsOf walks along its sides, cutting lots of random width and drawing an
 * outline on those not left empty. It works in metres from the block's inner edge, and plan.place
 * turns the result into map points. At the end, houses too close to water or main roads are
 * removed.
 */
import { chances } from "../earth/chance.ts";
import { boxOf, grown, overlaps, type Point } from "../earth/mercator.ts";
import { distanceTo } from "../earth/waters.ts";
import type { Block, DistrictPlan } from "./district.ts";

/** Sizes in metres of a row of houses along a street. */
type Row = {
  from: number;
  lotM: number;
  gapM: number;
  depthM: number;
  setbackM: number;
  /**
   * Share of lots left without a house.
   */
  empty: number;
};

/** Kinds of houses, from dense towns to open country: terraces, blocks of flats, houses, farms. */
const ROWS: Row[] = [
  { from: 0.7, lotM: 24, gapM: 0, depthM: 14, setbackM: 0, empty: 0.03 },
  { from: 0.45, lotM: 26, gapM: 5, depthM: 13, setbackM: 3, empty: 0.06 },
  { from: 0.15, lotM: 22, gapM: 9, depthM: 10, setbackM: 6, empty: 0.12 },
  { from: -Infinity, lotM: 28, gapM: 15, depthM: 10, setbackM: 8, empty: 0.4 },
];

const HALLS: Row = { from: 0, lotM: 70, gapM: 22, depthM: 38, setbackM: 8, empty: 0.1 };

const FARMS: Row = { from: 0, lotM: 36, gapM: 18, depthM: 14, setbackM: 9, empty: 0.94 };

/** Lowest density with farms. */
const FARMS_UP_TO = -8;

/** Distance from the middle of a street to the houses. */
const STREET_M = 8;
const HIGHWAY_M = 20;
const BANK_M = 8;

export function cornersOf(plan: DistrictPlan, block: Block, insetM = 0): Point[] {
  const inset = insetM / plan.cellM;
  const [left, right] = [block.left + inset, block.right - inset];
  const [top, bottom] = [block.top + inset, block.bottom - inset];
  const points: Point[] = [];
  // Walks around the block with a point at each cell border, since lines from plan.place can bend
  // there: from 2.1 to 4.9 it adds 2.1, 3 and 4. The end of each side is the first point of the
  // next.
  for (let u = left; u < right; u = Math.floor(u + 1)) points.push(plan.place(u, top));
  for (let v = top; v < bottom; v = Math.floor(v + 1)) points.push(plan.place(right, v));
  for (let u = right; u > left; u = Math.ceil(u - 1)) points.push(plan.place(u, bottom));
  for (let v = bottom; v > top; v = Math.ceil(v - 1)) points.push(plan.place(left, v));
  return points;
}

function rowOf({ density }: DistrictPlan, { use }: Block): Row | undefined {
  if (use === "homes") return ROWS.find(({ from }) => density >= from);
  if (use === "halls") return HALLS;
  return use === "field" && density > FARMS_UP_TO ? FARMS : undefined;
}

/** The houses around a block, each facing its street. */
export function buildingsOf(plan: DistrictPlan, block: Block): Point[][] {
  const row = rowOf(plan, block);
  if (!row) return [];
  // The block's seed starts the sequence, so adding, removing or moving a draw changes the houses
  // after it.
  const next = chances(block.seed * 2 ** 32);
  const metre = 1 / plan.cellM;
  const widthM = (block.right - block.left) * plan.cellM - 2 * STREET_M;
  const heightM = (block.bottom - block.top) * plan.cellM - 2 * STREET_M;
  const houses: Point[][] = [];
  // Turns a distance along a side and one inwards into a point. Sides run top, right, bottom,
  // left: with a width of 100 m, 10 along and 3 in on side 1 is x = 97, y = 10.
  const place = (alongM: number, inM: number, side: number): Point => {
    const [x, y] = [
      [alongM, inM],
      [widthM - inM, alongM],
      [widthM - alongM, heightM - inM],
      [inM, heightM - alongM],
    ][side]!;
    return plan.place(block.left + (x! + STREET_M) * metre, block.top + (y! + STREET_M) * metre);
  };
  for (let side = 0; side < 4; side++) {
    const isUpright = side % 2 === 1;
    const endM = isUpright ? heightM : widthM;
    const roomM = isUpright ? widthM : heightM;
    // 1.2 is the upper end of the depth factor drawn below. Terraces reach 16.8 m, so opposite
    // rows need 37.6 m of room.
    const reachM = row.setbackM + row.depthM * 1.2;
    // A narrow block has houses on one side only.
    if (roomM < 2 * reachM + 4 && side > 1) continue;
    // The upright sides start behind the rows of the other two, so houses don't overlap at the
    // corners.
    const cornerM = isUpright ? reachM + row.gapM : row.setbackM;
    let atM = cornerM;
    // Stops when no more than 0.7 of a lot is left; the last lot is cut to fit.
    while (atM + row.lotM * 0.7 < endM - cornerM) {
      const lotM = Math.min(row.lotM * (0.75 + next() * 0.6), endM - cornerM - atM);
      const houseM = lotM - row.gapM;
      const depthM = row.depthM * (0.8 + next() * 0.4);
      const isEmpty = next() < row.empty;
      const [fromM, toM] = [atM, atM + houseM];
      atM += lotM;
      // The position has already moved on, so a skipped lot stays as a gap.
      if (isEmpty || houseM < 6) continue;
      const frontM = row.setbackM + next() * row.setbackM * 0.3;
      const backM = frontM + depthM;
      const outline = [place(fromM, frontM, side), place(toM, frontM, side)];
      if (next() < 0.3) {
        // Some houses have an extension at the back or a missing corner.
        const splitM = fromM + houseM * (0.4 + next() * 0.3);
        const stepM = frontM + depthM * 0.6;
        outline.push(
          place(toM, stepM, side),
          place(splitM, stepM, side),
          place(splitM, backM, side),
          place(fromM, backM, side),
        );
      } else {
        outline.push(place(toM, backM, side), place(fromM, backM, side));
      }
      houses.push(outline);
    }
  }
  const highwayReach = HIGHWAY_M * plan.metre;
  const spot = grown(boxOf(cornersOf(plan, block)), highwayReach);
  const roads = plan.highways.filter((line) => overlaps(boxOf(line), spot));
  // One corner is enough to drop the whole house.
  return houses.filter(
    (house) =>
      !house.some((corner) => plan.isWater(corner, BANK_M)) &&
      !house.some((corner) => roads.some((road) => distanceTo(corner, road) < highwayReach)),
  );
}
