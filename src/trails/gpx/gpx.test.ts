import { describe, expect, test } from "vitest";
import { runInSlices } from "@/lib/runInSlices";
import { parseGpx } from "./parseGpx";
import { toImportedTrail } from "./toImportedTrail";

const read = (text: string) => runInSlices(parseGpx(text));
const gpx = (body: string) => `<?xml version="1.0"?><gpx version="1.1" creator="t">${body}</gpx>`;
const point = (latitude: number, seconds?: number) =>
  `<trkpt lat="${latitude}" lon="7">${
    seconds === undefined ? "" : `<time>${new Date(seconds * 1000).toISOString()}</time>`
  }</trkpt>`;

describe("reading", () => {
  test("tracks join their segments and stand before routes; what is unusable is counted", async () => {
    const document = await read(
      gpx(`
        <metadata><name>Ridge walk</name></metadata>
        <wpt lat="46.5" lon="180"><name> Hut </name><desc/><cmt>Open in summer</cmt></wpt>
        <wpt lat="" lon="7"/>
        <rte><name>Plan</name><rtept lat="1" lon="1"/><rtept lat="2" lon="2"/></rte>
        <trk><trkseg>${point(1)}${point(91)}</trkseg><trkseg>${point(2)}</trkseg></trk>
        <trk><trkseg>${point(1)}</trkseg></trk>`),
    );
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
    ["a section that stands for itself", "<![CDATA[A &amp; B]]>", "A &amp; B"],
    ["only white space", " \n ", null],
  ])("a name with %s", async (_, written, name) => {
    const document = await read(gpx(`<wpt lat="1" lon="2"><name>${written}</name></wpt>`));
    expect(document.singlePoints[0]!.name).toBe(name);
  });

  test("a long file's names are whole, wherever the reader cuts it into pieces", async () => {
    const name = "Caf&eacute; &amp; Bar <![CDATA[&amp;]]>";
    const places = `<wpt lat="1" lon="2"><name>${name}</name></wpt>`.repeat(5000);
    const { singlePoints } = await read(gpx(places));
    expect(new Set(singlePoints.map((place) => place.name))).toEqual(new Set(["Café & Bar &amp;"]));
  });

  test("descriptions lose their markup and keep their lines", async () => {
    const document = await read(
      gpx(
        `<wpt lat="1" lon="2"><desc>one&lt;br /&gt;two</desc></wpt>
         <wpt lat="1" lon="2"><desc><![CDATA[<p>a  <b>bold</b> </p><p>line</p>]]></desc></wpt>`,
      ),
    );
    expect(document.singlePoints.map(({ description }) => description)).toEqual([
      "one\ntwo",
      "a bold\nline",
    ]);
  });

  test("prefixes without a namespace and unknown extensions are survived", async () => {
    const document = await read(
      `<x:gpx><x:trk><x:extensions><wpt lat="9" lon="9"/><name>no</name></x:extensions><x:trkseg>
        <x:trkpt x:lat="1" lon="2"><ext:hr>90</ext:hr></x:trkpt><x:trkpt lat="1" lon="3"/>
      </x:trkseg></x:trk></x:gpx>`,
    );
    expect(document.singlePoints).toEqual([]);
    expect(document.paths[0]).toMatchObject({ name: null, points: [{}, { longitude: 3 }] });
  });

  const whole = gpx(`<trk><trkseg>${point(1)}${point(2)}${point(3)}</trkseg></trk>`);
  test.each([
    ["a text", "walk the line", "notGpx"],
    ["another format", "<kml><gpx/></kml>", "notGpx"],
    ["a file that ends in the middle", whole.slice(0, -20), "notGpx"],
    ["a file that ends within a point", whole.slice(0, whole.indexOf('lat="3"') + 4), "notGpx"],
    ["an empty document", "<gpx/>", "empty"],
    ["a track of one point", gpx(`<trk><trkseg>${point(1)}</trkseg></trk>`), "empty"],
  ])("%s is refused", async (_, text, code) => {
    await expect(read(text)).rejects.toMatchObject({ name: "GpxParseError", code });
  });

  test("can be called off while it reads", async () => {
    const calledOff = new AbortController();
    const long = gpx(`<trk><trkseg>${point(1).repeat(200_000)}</trkseg></trk>`);
    const shares: number[] = [];
    const reading = runInSlices(parseGpx(long), {
      signal: calledOff.signal,
      onProgress(share) {
        shares.push(share);
        calledOff.abort();
      },
    });
    await expect(reading).rejects.toMatchObject({ name: "AbortError" });
    expect(shares).toHaveLength(1);
  });
});

describe("the imported trail", () => {
  const STEP = 0.0001; // some 11 m
  const imported = async (points: string, kind = "trk") => {
    const [path] = (await read(gpx(`<${kind}><trkseg>${points}</trkseg></${kind}>`))).paths;
    return runInSlices(toImportedTrail(path!, 5000));
  };

  test("a straight line keeps its ends, and its left-out points are no lost signal", async () => {
    const line = Array.from({ length: 5000 }, (_, i) => point(i * STEP, i * 10)).join("");
    const trail = await imported(line);
    expect(trail).toMatchObject({ drawn: false, startedAt: 0, endedAt: 49_990_000 });
    expect(trail.points.map(({ gap }) => gap)).toEqual([undefined, false]);
  });

  test("a lost signal stays one, with both of its sides", async () => {
    const seconds = [0, 10, 20, 30, 2000, 2010, 2020];
    const steps = [0, 1, 2, 3, 90, 91, 92];
    const trail = await imported(steps.map((step, i) => point(step * STEP, seconds[i])).join(""));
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
  ])("counts as drawn when %s", async (_, points) => {
    const trail = await imported(points);
    expect(trail).toMatchObject({ drawn: true, startedAt: 5000, endedAt: 5000 });
  });
});
