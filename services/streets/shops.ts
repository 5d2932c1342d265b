import { chance, pick } from "../earth/chance.ts";
import { boxOf, type Point } from "../earth/mercator.ts";
import { buildingsOf } from "./buildings.ts";
import type { DistrictPlan } from "./district.ts";
import { shopName } from "./names.ts";

const KINDS = [
  "Café",
  "Restaurant",
  "Bakery",
  "Supermarket",
  "Pharmacy",
  "Hotel",
  "Bar",
  "Cinema",
  "Bookshop",
  "Museum",
];

/** Share of the blocks in a town's centre that have a shop. */
const SHARE = 0.3;

export type Shop = { name: string; kind: string; place: Point };

/** The shops of a district, each in the first house of its block. */
export function shopsOf(plan: DistrictPlan): Shop[] {
  return plan.blocks.flatMap((block) => {
    const random = chance(block.seed * 2 ** 32, 7);
    if (block.use !== "homes" || random > SHARE * plan.density) return [];
    const house = buildingsOf(plan, block)[0];
    if (!house) return [];
    const { minX, minY, maxX, maxY } = boxOf(house);
    const kind = pick(KINDS, (random * 7919) % 1);
    const name = shopName(plan.town?.country, kind, block.seed);
    return [{ name, kind, place: [(minX + maxX) / 2, (minY + maxY) / 2] }];
  });
}
