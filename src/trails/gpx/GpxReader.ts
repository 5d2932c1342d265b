import { Parser } from "htmlparser2";
import type { LatLng } from "@/geo/types";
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

/** Text elements to read, by their parent. GPX 1.0 has the document's name in the root element. */
const TEXTS: Record<string, readonly TextName[]> = {
  gpx: ["name"],
  metadata: ["name"],
  wpt: ["name", "desc", "cmt"],
  trk: ["name", "desc", "cmt"],
  rte: ["name", "desc", "cmt"],
  trkpt: ["time"],
  rtept: ["time"],
};
/** The required parent of each element: extensions use the same names elsewhere. */
const PARENTS: Record<string, string> = {
  metadata: "gpx",
  wpt: "gpx",
  trk: "gpx",
  rte: "gpx",
  trkseg: "trk",
  trkpt: "trkseg",
  rtept: "rte",
};

/** The parser slows down with the depth. Elements that are read lie at most five deep. */
const MAX_DEPTH = 100;

/** An element whose closing tag hasn't been read yet. */
interface OpenElement {
  name: string;
  /** False for elements to skip, and for everything inside them. */
  known: boolean;
  /** The text of the element itself, if it is one of `TEXTS`. */
  text: ElementText | null;
  /** The texts of its children. */
  texts: Partial<Record<TextName, ElementText | "repeated">> | null;
  position: LatLng | null;
}

const SKIPPED: OpenElement = { name: "", known: false, text: null, texts: null, position: null };

const withoutPrefix = (name: string) => name.slice(name.indexOf(":") + 1);

function attribute(attributes: Attributes, name: string): string | undefined {
  if (name in attributes) return attributes[name];
  const key = Object.keys(attributes).find((candidate) => withoutPrefix(candidate) === name);
  return key && attributes[key];
}

/** Null for missing or invalid coordinates. */
function readPosition(attributes: Attributes): LatLng | null {
  const latitude = readDegrees(attribute(attributes, "lat"), 90);
  const longitude = readDegrees(attribute(attributes, "lon"), 180);
  return latitude === null || longitude === null ? null : { latitude, longitude };
}

/**
 * Streaming reader for GPX documents: a long file neither blocks the app nor needs memory for a tree of
 * all its elements.
 */
export class GpxReader {
  private readonly stack: OpenElement[] = [];
  private readonly tracks: GpxPath[] = [];
  private readonly routes: GpxPath[] = [];
  private readonly singlePoints: GpxSinglePoint[] = [];
  private readonly leftOut = { points: 0, paths: 0 };
  /** Points of the current track or route. */
  private points: GpxPoint[] = [];
  private names: Partial<Record<"gpx" | "metadata", string | null>> = {};
  private isCdata = false;
  /** End of the last opening tag, as an index into the text. */
  private openTagEnd = -1;
  private isGpx = false;
  private isMalformed = false;

  private readonly parser = new Parser(
    {
      onopentag: (name, attributes) => this.open(withoutPrefix(name), attributes),
      ontext: (piece) => this.stack.at(-1)?.text?.add(piece, this.isCdata),
      oncdatastart: () => (this.isCdata = true),
      oncdataend: () => (this.isCdata = false),
      onclosetag: (_, isImplied) => this.close(isImplied),
    },
    // `ElementText` decodes the entities: files also contain those of HTML.
    { xmlMode: true, decodeEntities: false },
  );

  /** Throws a `GpxParseError` as soon as the document is known to be invalid. */
  write(piece: string): void {
    this.parser.write(piece);
    if (this.isMalformed) throw new GpxParseError("notGpx");
  }

  end(): GpxDocument {
    // The file was cut off if elements are still open.
    this.isMalformed ||= this.stack.length > 0;
    this.parser.end();
    if (!this.isGpx || this.isMalformed) throw new GpxParseError("notGpx");
    const { singlePoints, leftOut } = this;
    const paths = [...this.tracks, ...this.routes];
    if (singlePoints.length + paths.length === 0) throw new GpxParseError("empty");
    return { name: this.names.metadata ?? this.names.gpx ?? null, singlePoints, paths, leftOut };
  }

  private open(name: string, attributes: Attributes): void {
    this.openTagEnd = this.parser.endIndex;
    this.isMalformed ||= this.stack.length > MAX_DEPTH;
    const parent = this.stack.at(-1);
    if (!parent) {
      // A second root element is another document.
      this.isMalformed ||= this.isGpx || name !== "gpx";
      this.isGpx = name === "gpx";
      this.stack.push({ ...SKIPPED, name, known: this.isGpx });
    } else if (!parent.known) {
      this.stack.push(SKIPPED);
    } else if (PARENTS[name] === parent.name) {
      if (name === "trk" || name === "rte") this.points = [];
      const position = name.endsWith("pt") ? readPosition(attributes) : null;
      this.stack.push({ name, known: true, text: null, texts: null, position });
    } else {
      const text = this.startText(parent, name as TextName);
      this.stack.push(text ? { ...SKIPPED, text } : SKIPPED);
    }
  }

  /** Null for elements that aren't read. Of repeated ones, none counts. */
  private startText(parent: OpenElement, name: TextName): ElementText | null {
    if (!TEXTS[parent.name]?.includes(name)) return null;
    const texts = (parent.texts ??= {});
    if (texts[name]) {
      texts[name] = "repeated";
      return null;
    }
    return (texts[name] = new ElementText());
  }

  private close(isImplied: boolean): void {
    // Closed without a closing tag, so part of the file is missing. Self-closing tags also count as
    // implied, but end where they begin.
    this.isMalformed ||= isImplied && this.parser.endIndex !== this.openTagEnd;
    const element = this.stack.pop();
    if (element?.known) this.store(element);
  }

  private store(element: OpenElement): void {
    const { name, position } = element;
    switch (name) {
      case "trkpt":
      case "rtept": {
        if (!position) return void this.leftOut.points++;
        this.points.push({ ...position, time: readTime(readText(element, "time")) });
        return;
      }
      case "wpt":
        if (!position) return void this.leftOut.points++;
        this.singlePoints.push({ ...describe(element), ...position });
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

function readText({ texts }: OpenElement, name: TextName): string | null {
  const text = texts?.[name];
  return text instanceof ElementText ? text.read() : null;
}

function describe(element: OpenElement) {
  return {
    name: readText(element, "name"),
    description: plainText(readText(element, "desc")) ?? plainText(readText(element, "cmt")),
  };
}
