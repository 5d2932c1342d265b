/*
 * Pans three maps in turns and divides the best frame rate of the bare map by that of each fuller
 * one, so a higher figure is worse: 60 against 50 frames gives 1.2.
 */
import type { Figure } from "./lib/figures.ts";
import { bestFps, openMap, type Pan, panInTurns, withMaps } from "./lib/maps.ts";

const bench = (): Promise<Figure[]> =>
  withMaps(async ({ address, newPage }) => {
    // The results come in the order of the arguments, which the names on the left have to follow.
    const [bare, full, caches] = (await panInTurns(
      await openMap(await newPage(), `${address}?bare`),
      await openMap(await newPage(), address),
      await openMap(await newPage(), `${address}?caches`),
    )) as [Pan[], Pan[], Pan[]];
    // A stall that the map itself causes shows in each run, so the smallest counts: 210, 180, 400
    // and 190 ms give 180.
    const stallMs = Math.min(...full.map(({ longestMs }) => longestMs));
    return [
      {
        name: "panning: frame rate of the bare map, as a multiple of that with 2,000 pins and a long trail",
        value: bestFps(bare) / bestFps(full),
        goal: 1.25,
        note: `${bestFps(full).toFixed(0)} against ${bestFps(bare).toFixed(0)} a second`,
      },
      {
        name: "panning: frame rate of the bare map, as a multiple of that with 3,000 geocaches",
        value: bestFps(bare) / bestFps(caches),
        goal: 1.25,
        note: `${bestFps(caches).toFixed(0)} against ${bestFps(bare).toFixed(0)} a second`,
      },
      {
        name: "longest frame while panning 2,000 pins and a long trail",
        value: stallMs,
        unit: "ms",
        goal: 200,
      },
    ];
  });
export default bench;
