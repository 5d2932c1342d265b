/*
 * Checks the path from GPX text to an imported trail. The first group feeds small documents to
 * `parseGpx` and compares the names, points and counts it returns, or the code of the error it
 * throws. The second group passes the first parsed path on to `toImportedTrail` and checks which
 * points survive thinning, where gaps are marked and whether the times were usable. Some inputs
 * are made very long on purpose, to span many parser steps or to exceed the point limit.
 */
import { describe, expect, test } from "vitest";
import { runInSlices } from "@/lib/runInSlices";
import { parseGpx, parseGpxInSteps } from "./parseGpx";
import { toImportedTrail } from "./toImportedTrail";

const gpx = (body: string) => `<?xml version="1.0"?><gpx version="1.1" creator="t">${body}</gpx>`;
/**
 * The longitude is fixed, so points differ by latitude only; without `seconds` the point has no
 * time element.
 */
const point = (latitude: number, seconds?: number) =>
  `<trkpt lat="${latitude}" lon="7">${
    seconds === undefined ? "" : `<time>${new Date(seconds * 1000).toISOString()}</time>`
  }</trkpt>`;

describe("reading", () => {
  test("tracks join their segments and come before routes; unusable points and paths are counted", () => {
    const document = parseGpx(
      gpx(`
        <metadata><name>Ridge walk</name></metadata>
        <wpt lat="46.5" lon="180"><name> Hut </name><desc/><cmt>Open in summer</cmt></wpt>
        <wpt lat="" lon="7"/>
        <rte><name>Plan</name><rtept lat="1" lon="1"/><rtept lat="2" lon="2"/></rte>
        <trk><trkseg>${point(1)}${point(91)}</trkseg><trkseg>${point(2)}</trkseg></trk>
        <trk><trkseg>${point(1)}</trkseg></trk>`),
    );
    // The two points left out are the waypoint with an empty latitude, which must not be read as
    // 0, and the track point at 91 degrees. The path left out is the second track, with its single
    // point. Longitude 180 is just within the limit, and the empty `desc` lets `cmt` supply the
    // description.
    expect(document).toMatchObject({
      name: "Ridge walk",
      singlePoints: [{ name: "Hut", description: "Open in summer", longitude: 180 }],
      paths: [
        { kind: "track", name: null, points: [{ latitude: 1 }, { latitude: 2 }] },
        { kind: "route", name: "Plan" },
      ],
      leftOut: { points: 2, paths: 1 },
    });
  });

  test.each([
    [
      "entities of XML and HTML",
      "Caf&eacute; &amp; B&#228;r &#x2013; 1 &lt; 2",
      "Café & Bär – 1 < 2",
    ],
    ["a bare ampersand", "Fish & chips", "Fish & chips"],
    ["a CDATA section", "<![CDATA[A &amp; B]]>", "A &amp; B"],
    ["only white space", " \n ", null],
  ])("a name with %s", (_, written, name) => {
    const document = parseGpx(gpx(`<wpt lat="1" lon="2"><name>${written}</name></wpt>`));
    expect(document.singlePoints[0]!.name).toBe(name);
  });

  test("an entity may lie across two steps", () => {
    const name = "Caf&eacute; &amp; Bar <![CDATA[&amp;]]>";
    // Each place takes 79 characters, which don't divide the 32,768 of a step evenly, so the cuts
    // fall at shifting offsets, one of them inside `&eacute;`.
    const places = `<wpt lat="1" lon="2"><name>${name}</name></wpt>`.repeat(5000);
    const { singlePoints } = parseGpx(gpx(places));
    expect(new Set(singlePoints.map((place) => place.name))).toEqual(new Set(["Café & Bar &amp;"]));
  });

  test("descriptions lose their markup and keep their lines", () => {
    const document = parseGpx(
      gpx(
        `<wpt lat="1" lon="2"><desc>one&lt;br /&gt;two</desc></wpt>
         <wpt lat="1" lon="2"><desc><![CDATA[<p>a  <b>bold</b> </p><p>line</p>]]></desc></wpt>
         <wpt lat="1" lon="2"><desc>one&lt;br${" ".repeat(1_000_000)}two</desc></wpt>`,
      ),
    );
    // The third text has no closing bracket, so `<br` is no tag and stays, while its million
    // spaces shrink to one. A pattern that rescans such a run from every space would take far too
    // long here.
    expect(document.singlePoints.map(({ description }) => description)).toEqual([
      "one\ntwo",
      "a bold\nline",
      "one<br two",
    ]);
  });

  test("namespace prefixes and extensions are ignored", () => {
    const document = parseGpx(
      `<x:gpx><x:trk><x:extensions><wpt lat="9" lon="9"/><name>no</name></x:extensions><x:trkseg>
        <x:trkpt x:lat="1" lon="2"><ext:hr>90</ext:hr></x:trkpt><x:trkpt lat="1" lon="3"/>
      </x:trkseg></x:trk></x:gpx>`,
    );
    // The inner `wpt` has the right name but the wrong parent: everything below an unknown element
    // is skipped.
    expect(document.singlePoints).toEqual([]);
    expect(document.paths[0]).toMatchObject({ name: null, points: [{}, { longitude: 3 }] });
  });

  const track = `<trk><trkseg>${point(1)}${point(2)}${point(3)}</trkseg></trk>`;
  const whole = gpx(track);
  // The root counts too: the 101st element opens when 101 are already on the stack, just over
  // `MAX_DEPTH`. With 100 the file would pass.
  const nested = "<a>".repeat(101) + "</a>".repeat(101);
  test.each([
    ["a text", "walk the line", "notGpx"],
    ["another format", "<kml><gpx/></kml>", "notGpx"],
    ["a file that ends in the middle", whole.slice(0, -20), "notGpx"],
    ["a file that ends within a point", whole.slice(0, whole.indexOf('lat="3"') + 4), "notGpx"],
    ["two whole documents", whole + whole, "notGpx"],
    ["a file with deeply nested elements", gpx(nested + track), "notGpx"],
    ["an empty document", "<gpx/>", "empty"],
    ["a track of one point", gpx(`<trk><trkseg>${point(1)}</trkseg></trk>`), "empty"],
  ])("%s is rejected", (_, text, code) => {
    expect(() => parseGpx(text)).toThrow(expect.objectContaining({ name: "GpxParseError", code }));
  });

  test("can be cancelled", async () => {
    const controller = new AbortController();
    // About 6.2 million characters, or 190 steps, so plenty of work is left when the first
    // progress report aborts.
    const long = gpx(`<trk><trkseg>${point(1).repeat(200_000)}</trkseg></trk>`);
    const shares: number[] = [];
    const reading = runInSlices(parseGpxInSteps(long), {
      signal: controller.signal,
      onProgress(share) {
        shares.push(share);
        controller.abort();
      },
    });
    await expect(reading).rejects.toMatchObject({ name: "AbortError" });
    expect(shares).toHaveLength(1);
  });
});

describe("the imported trail", () => {
  /** About 11 m. */
  const STEP = 0.0001;
  // Imports at time 5000, which shows up in the result only when the path's own times can't be
  // used.
  const imported = (points: string) => {
    const [path] = parseGpx(gpx(`<trk><trkseg>${points}</trkseg></trk>`)).paths;
    return toImportedTrail(path!, 5000);
  };

  test("a straight line keeps its ends, and the dropped points are no signal gap", () => {
    const line = Array.from({ length: 5000 }, (_, i) => point(i * STEP, i * 10)).join("");
    const trail = imported(line);
    // The last point has index 4999 and comes 10 s after the one before: 4999 × 10,000 ms =
    // 49,990,000.
    expect(trail).toMatchObject({ drawn: false, startedAt: 0, endedAt: 49_990_000 });
    expect(trail.points.map(({ gap }) => gap)).toEqual([undefined, false]);
  });

  test("a signal gap keeps the points on both sides", () => {
    const seconds = [0, 10, 20, 30, 2000, 2010, 2020];
    // The median hop is one step, about 11 m. From 3 to 90 it is 87 steps, about 970 m, in 1970 s:
    // far enough and long enough for a gap.
    const steps = [0, 1, 2, 3, 90, 91, 92];
    const trail = imported(steps.map((step, i) => point(step * STEP, seconds[i])).join(""));
    expect(trail.points.map(({ latitude, gap }) => [Math.round(latitude / STEP), gap])).toEqual([
      [0, undefined],
      [3, false],
      [90, true],
      [92, undefined],
    ]);
  });

  test.each([
    ["a time is missing", point(1, 1) + point(2) + point(3, 3)],
    ["times run back", point(1, 2) + point(2, 1)],
  ])("counts as drawn when %s", (_, points) => {
    const trail = imported(points);
    // Times that do exist are dropped as well: start and end are both the import time.
    expect(trail).toMatchObject({ drawn: true, startedAt: 5000, endedAt: 5000 });
  });
});
