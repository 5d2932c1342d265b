/*
 * Compares the panning of a rally map with that of a bare one, then counts the React renders of
 * the rally page while it is panned and the phone turns. The walker starts only after the frame
 * rates are measured, so that it can't disturb them.
 */
import { watchDraws } from "../e2e/draws.ts";
import { Walker } from "../e2e/walker.ts";
import type { Figure } from "./lib/figures.ts";
import { bestFps, openMap, type Pan, panInTurns, withMaps } from "./lib/maps.ts";

const HERE = { latitude: 47.37, longitude: 8.54 };

const bench = (): Promise<Figure[]> =>
  withMaps(async ({ address, newPage }) => {
    const page = await newPage();
    const draws = await watchDraws(page);
    const panRally = await openMap(page, `${address}?rally`);
    const [bare, rally] = (await panInTurns(
      await openMap(await newPage(), `${address}?bare`),
      panRally,
    )) as [Pan[], Pan[]];

    const walker = await Walker.start(page, { at: HERE });
    await walker.turnTo(90);
    // This turn has to cause renders, or a count of 0 at the end would prove nothing. The goal can
    // be met only if take also clears what it returns.
    if ((await draws.take()).length === 0) throw new Error("Renders are not counted");
    await panRally();
    await walker.turnTo(270);
    return [
      {
        name: "panning: frame rate of the bare map, as a multiple of that with 20 rally members",
        value: bestFps(bare) / bestFps(rally),
        goal: 1.25,
        note: `${bestFps(rally).toFixed(0)} against ${bestFps(bare).toFixed(0)} a second`,
      },
      {
        name: "React renders while the rally map is panned and the phone is turned",
        value: (await draws.take()).length,
        goal: 0,
      },
    ];
  });
export default bench;
