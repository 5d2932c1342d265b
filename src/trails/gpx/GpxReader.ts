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
  texts: Partial<Record<TextName, ElementText | "repeated">>;
  /** Collects the element's own text, if it counts. */
  own: ElementText | null;
  /** Where its opening tag ends in the file. */
  endsAt: number;
  place?: { latitude: number; longitude: number } | null;
}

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
  private isGpx = false;
  private isBroken = false;

  private readonly parser = new Parser(
    {
      onopentag: (name, attributes) => this.open(withoutPrefix(name), attributes),
      ontext: (piece) => this.stack.at(-1)?.own?.add(piece, this.isLiteral),
      oncdatastart: () => (this.isLiteral = true),
      oncdataend: () => (this.isLiteral = false),
      onclosetag: (_, isImplied) => this.close(isImplied && !this.isOpening()),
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

  /** An empty element ends where it begins. */
  private isOpening(): boolean {
    return this.stack.at(-1)?.endsAt === this.parser.endIndex;
  }

  private open(name: string, attributes: Attributes): void {
    const parent = this.stack.at(-1);
    if (!parent) {
      this.isGpx = name === "gpx";
      this.isBroken ||= !this.isGpx;
    }
    const known = parent ? parent.known && PLACES[name] === parent.name : this.isGpx;
    const own = parent?.known ? this.textOf(parent, name as TextName) : null;
    const element: Open = { name, known, texts: {}, own, endsAt: this.parser.endIndex };
    this.stack.push(element);
    if (!known) return;
    if (name === "trk" || name === "rte") this.points = [];
    if (name.endsWith("pt")) element.place = readPlace(attributes);
  }

  /** An element that is there twice, where one is expected, says nothing. */
  private textOf(parent: Open, name: TextName): ElementText | null {
    if (!TEXTS[parent.name]?.includes(name)) return null;
    if (name in parent.texts) {
      parent.texts[name] = "repeated";
      return null;
    }
    return (parent.texts[name] = new ElementText());
  }

  private close(isImplied: boolean): void {
    // Closed by the end of the element around it: something is missing in between.
    this.isBroken ||= isImplied;
    const element = this.stack.pop();
    if (!element?.known) return;
    const text = (name: TextName) => {
      const found = element.texts[name];
      return found instanceof ElementText ? found.read() : null;
    };
    const description = () => plainText(text("desc")) ?? plainText(text("cmt"));
    switch (element.name) {
      case "gpx":
      case "metadata":
        this.names[element.name] = text("name");
        break;
      case "trkpt":
      case "rtept":
        if (element.place) this.points.push({ ...element.place, time: readTime(text("time")) });
        else this.leftOut.points++;
        break;
      case "wpt":
        if (!element.place) this.leftOut.points++;
        else {
          const place = element.place;
          this.singlePoints.push({ name: text("name"), description: description(), ...place });
        }
        break;
      case "trk":
      case "rte": {
        const kind = element.name === "trk" ? "track" : "route";
        if (this.points.length < 2) this.leftOut.paths++;
        else {
          const path = { kind, name: text("name"), description: description() } as const;
          this[kind === "track" ? "tracks" : "routes"].push({ ...path, points: this.points });
        }
      }
    }
  }
}
