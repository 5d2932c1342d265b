import { Parser } from "htmlparser2";
import { ElementText, plainText, readDegrees, readTime } from "./gpxText";
import {
  type GpxDocument,
  GpxParseError,
  type GpxPath,
  type GpxPoint,
  type GpxSinglePoint,
} from "./types";

type Attributes = Record<string, string>;
type TextName = "name" | "desc" | "cmt" | "time";

/** Texts that count, by the element they stand in; the root's own name is that of early files. */
const TEXTS: Record<string, readonly TextName[]> = {
  gpx: ["name"],
  metadata: ["name"],
  wpt: ["name", "desc", "cmt"],
  trk: ["name", "desc", "cmt"],
  rte: ["name", "desc", "cmt"],
  trkpt: ["time"],
  rtept: ["time"],
};
/** Where an element has to stand to mean what its name says: extensions use the same names. */
const PLACES: Record<string, string> = {
  metadata: "gpx",
  wpt: "gpx",
  trk: "gpx",
  rte: "gpx",
  trkseg: "trk",
  trkpt: "trkseg",
  rtept: "rte",
};

interface Open {
  name: string;
  /** Whether the element and all around it stand where the format has them. */
  known: boolean;
  /** Collects the element's own text, if it counts. */
  own: ElementText | null;
  texts: Partial<Record<TextName, ElementText | "repeated">> | null;
  place: { latitude: number; longitude: number } | null;
}

/** Stands for every element that says nothing here. */
const UNHEARD: Open = { name: "", known: false, own: null, texts: null, place: null };

const withoutPrefix = (name: string) => name.slice(name.indexOf(":") + 1);

function attribute(attributes: Attributes, name: string): string | undefined {
  if (name in attributes) return attributes[name];
  const key = Object.keys(attributes).find((candidate) => withoutPrefix(candidate) === name);
  return key && attributes[key];
}

function readPlace(attributes: Attributes) {
  const latitude = readDegrees(attribute(attributes, "lat"), 90);
  const longitude = readDegrees(attribute(attributes, "lon"), 180);
  return latitude === null || longitude === null ? null : { latitude, longitude };
}

/** Reads a GPX file piece by piece, so that a long one neither blocks the app nor fills its memory. */
export class GpxReader {
  private readonly stack: Open[] = [];
  private readonly tracks: GpxPath[] = [];
  private readonly routes: GpxPath[] = [];
  private readonly singlePoints: GpxSinglePoint[] = [];
  private readonly leftOut = { points: 0, paths: 0 };
  private points: GpxPoint[] = [];
  private names: Partial<Record<"gpx" | "metadata", string | null>> = {};
  private isLiteral = false;
  /** Where the last opening tag ends in the file. */
  private openedAt = -1;
  private isGpx = false;
  private isBroken = false;

  private readonly parser = new Parser(
    {
      onopentag: (name, attributes) => this.open(withoutPrefix(name), attributes),
      ontext: (piece) => this.stack.at(-1)?.own?.add(piece, this.isLiteral),
      oncdatastart: () => (this.isLiteral = true),
      oncdataend: () => (this.isLiteral = false),
      onclosetag: (_, isImplied) => this.close(isImplied),
    },
    // Entities are decoded where a text counts, and there all of them: files hold HTML's as well.
    { xmlMode: true, decodeEntities: false },
  );

  write(piece: string): void {
    this.parser.write(piece);
    if (this.isBroken) throw new GpxParseError("notGpx");
  }

  end(): GpxDocument {
    // What is still open was cut off.
    this.isBroken ||= this.stack.length > 0;
    this.parser.end();
    if (!this.isGpx || this.isBroken) throw new GpxParseError("notGpx");
    const { singlePoints, leftOut } = this;
    const paths = [...this.tracks, ...this.routes];
    if (singlePoints.length + paths.length === 0) throw new GpxParseError("empty");
    return { name: this.names.metadata ?? this.names.gpx ?? null, singlePoints, paths, leftOut };
  }

  private open(name: string, attributes: Attributes): void {
    this.openedAt = this.parser.endIndex;
    const parent = this.stack.at(-1);
    if (!parent) {
      this.isGpx = name === "gpx";
      this.isBroken ||= !this.isGpx;
      this.stack.push({ ...UNHEARD, name, known: this.isGpx });
    } else if (!parent.known) {
      this.stack.push(UNHEARD);
    } else if (PLACES[name] === parent.name) {
      if (name === "trk" || name === "rte") this.points = [];
      const place = name.endsWith("pt") ? readPlace(attributes) : null;
      this.stack.push({ name, known: true, own: null, texts: null, place });
    } else {
      const own = this.textOf(parent, name as TextName);
      this.stack.push(own ? { ...UNHEARD, own } : UNHEARD);
    }
  }

  /** An element that is there twice, where one is expected, says nothing. */
  private textOf(parent: Open, name: TextName): ElementText | null {
    if (!TEXTS[parent.name]?.includes(name)) return null;
    const texts = (parent.texts ??= {});
    if (texts[name]) {
      texts[name] = "repeated";
      return null;
    }
    return (texts[name] = new ElementText());
  }

  private close(isImplied: boolean): void {
    // Closed by the end of the element around it: something is missing in between. An empty
    // element, though, ends where it begins.
    this.isBroken ||= isImplied && this.parser.endIndex !== this.openedAt;
    const element = this.stack.pop();
    if (element?.known) this.take(element);
  }

  private take(element: Open): void {
    const { name, place } = element;
    switch (name) {
      case "trkpt":
      case "rtept": {
        if (!place) return void this.leftOut.points++;
        const time = readTime(readText(element, "time"));
        this.points.push({ latitude: place.latitude, longitude: place.longitude, time });
        return;
      }
      case "wpt":
        if (!place) return void this.leftOut.points++;
        this.singlePoints.push({ ...describe(element), ...place });
        return;
      case "trk":
      case "rte": {
        if (this.points.length < 2) return void this.leftOut.paths++;
        const isTrack = name === "trk";
        (isTrack ? this.tracks : this.routes).push({
          kind: isTrack ? "track" : "route",
          ...describe(element),
          points: this.points,
        });
        return;
      }
      case "gpx":
      case "metadata":
        this.names[name] = readText(element, "name");
    }
  }
}

function readText({ texts }: Open, name: TextName): string | null {
  const text = texts?.[name];
  return text instanceof ElementText ? text.read() : null;
}

function describe(element: Open) {
  return {
    name: readText(element, "name"),
    description: plainText(readText(element, "desc")) ?? plainText(readText(element, "cmt")),
  };
}
