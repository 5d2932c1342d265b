/*
 * Draws the generated districts that touch a tile: streets, blocks with their buildings and parks,
 * and notices that the streets are made up. Each district is planned once per tile, and its plan
 * is handed to the helpers, which place everything with it. The zoom decides what appears: streets
 * and notices come first, then blocks, then the smaller houses.
 */
import { boxOf, overlaps, type Point } from "../earth/mercator.ts";
import { buildingsOf, cornersOf } from "../streets/buildings.ts";
import { planOf, type Block, type DistrictPlan, type StreetClass } from "../streets/district.ts";
import { DISTRICT, districtsIn, type District } from "../streets/lattice.ts";
import { parkName } from "../streets/names.ts";
import type { TileWriter } from "./TileWriter.ts";

/** From which zoom on streets are drawn, and named. */
const FROM_ZOOM: Record<StreetClass, { line: number; name: number }> = {
  secondary: { line: 12, name: 13 },
  tertiary: { line: 12, name: 13 },
  minor: { line: 12, name: 14 },
  track: { line: 13, name: 14 },
  path: { line: 13, name: 14 },
};

/** Large buildings are shown one zoom earlier. */
const HOUSES_FROM_ZOOM = 14;

/** Names of land use in the tile schema. */
const CLASSES = {
  homes: "residential",
  halls: "commercial",
  wood: "wood",
  field: "farmland",
  park: "grass",
};

/** Half the width of a street with its verges. */
const VERGE_M = 7;

/**
 * Adds the ground of a block, its buildings and, for a park, a name and a symbol.
 */
function addBlock(tile: TileWriter, plan: DistrictPlan, block: Block) {
  const outline: Point[] = cornersOf(plan, block, VERGE_M);
  // A district can reach far beyond the tile, so blocks outside are dropped before their buildings
  // are computed.
  if (!overlaps(boxOf(outline), tile.box)) return;
  const isBuiltUp = block.use === "homes" || block.use === "halls";
  // Blocks are drawn from zoom 13 on, so at 13 only halls get buildings, and from 14 on the other
  // uses may too.
  if (tile.z >= HOUSES_FROM_ZOOM || block.use === "halls") {
    for (const house of buildingsOf(plan, block)) tile.area("building", [house], {});
  }
  if (isBuiltUp) tile.area("landuse", [outline], { class: CLASSES[block.use] });
  if (isBuiltUp) return;
  tile.area("landcover", [outline], { class: CLASSES[block.use] });
  const middle = plan.place((block.left + block.right) / 2, (block.top + block.bottom) / 2);
  // Woods and fields end here with their land cover. So does a park with its middle in water,
  // which would otherwise get a label there.
  if (block.use !== "park" || plan.isWater(middle)) return;
  const name = parkName(plan.town?.country, block.seed);
  tile.area("park", [outline], { class: "public_park", name });
  tile.point("poi", middle, { class: "park", subclass: "park", name, "name:latin": name, rank: 1 });
}

function addStreetsOf(tile: TileWriter, { streets }: DistrictPlan) {
  // Grouping lets all streets of a class go into one call with shared tags. Names differ by
  // street, so labels are written one by one below.
  const byClass = Map.groupBy(streets, (street) => street.class);
  for (const [kind, list] of byClass) {
    const { line, name: named } = FROM_ZOOM[kind];
    if (tile.z < line) continue;
    tile.lines(
      "transportation",
      list.map(({ points }) => points),
      { class: kind },
    );
    // Lines come before names: a minor street is drawn from zoom 12 on but labelled from 14.
    if (tile.z < named) continue;
    for (const { points, name } of list) {
      if (name) tile.line("transportation_name", points, { class: kind, name, "name:latin": name });
    }
  }
}

/**
 * Adds a label that the streets are made up: on each district, or on every fourth at lower zooms.
 */
function addNotice(tile: TileWriter, { column, row }: District, plan: DistrictPlan) {
  const middle = plan.place(DISTRICT / 2, DISTRICT / 2);
  // Below zoom 14, column and row must both be even, which leaves one district in four: column 2,
  // row 4 keeps its notice, column 3, row 4 doesn't.
  if (tile.z < 14 && (column % 2 !== 0 || row % 2 !== 0)) return;
  if (plan.density < 0 || plan.isWater(middle)) return;
  tile.point("place", middle, { class: "neighbourhood", name: "Made-up streets", rank: 1 });
}

export function addStreets(tile: TileWriter) {
  if (tile.z < 12) return;
  for (const district of districtsIn(tile.box)) {
    const plan = planOf(district);
    addStreetsOf(tile, plan);
    addNotice(tile, district, plan);
    if (tile.z >= 13) for (const block of plan.blocks) addBlock(tile, plan, block);
  }
}
