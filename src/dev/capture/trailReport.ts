/*
 * Turns a recorded trail into plain text, either as a quality report or as a dump of its points.
 * The report runs analyzeTrail once and uses the resulting segments three times: the verdict
 * counts cover the whole list, while the table and the point context take just its first topN
 * entries. Small line builders each return finished text, and the two exported functions join
 * these with newlines. Nothing is stored between calls.
 */
import { TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS } from "@/geo/trail/trailConstants";
import type { Trail } from "@/store/types";
import { fmtAcc, fmt, POINT_TABLE_HEADER, pointLines } from "./pointTable";
import { analyzeTrail, type SegmentAnalysis } from "./segments";

/** Points shown around each suspicious segment. */
const CONTEXT_WINDOW_POINTS = 3;
/** How many of the longest segments a report lists. */
const DEFAULT_TOP_N = 8;

/**
 * toISOString throws a RangeError for an invalid time such as NaN, so the timestamps passed in
 * must be real numbers.
 */
const iso = (ms: number) => new Date(ms).toISOString();
/**
 * Needs at least one value: Math.min and Math.max of nothing give Infinity and -Infinity. Both
 * callers return early on an empty list for that reason.
 */
const rangeText = (values: number[], decimals: number) =>
  [Math.min(...values), Math.max(...values)].map((value) => fmt(value, decimals)).join("..");

function pressureLine({ pressureTimeline: samples, points }: Trail): string {
  if (!samples?.length) return "pressure: none";
  // slice(1) shifts the index by one, so samples[index] is the sample before the current one.
  // Times of 1000, 4000 and 5000 give steps of 3000 and 1000.
  const steps = samples.slice(1).map(({ t }, index) => t - samples[index]!.t);
  const range = rangeText(
    samples.map(({ hPa }) => hPa),
    2,
  );
  const known = points.filter(({ pressureHpa }) => typeof pressureHpa === "number").length;
  // The leading 0 covers a single sample, which has no steps; without it the maximum would be
  // -Infinity.
  const gapS = fmt(Math.max(0, ...steps) / 1000);
  return `pressure: samples=${samples.length} range=${range}hPa maxGap=${gapS}s points=${known}/${points.length}`;
}

function elevationLine({ elevation }: Trail): string {
  if (!elevation) return "elevation: not built";
  const { altitudesM, spacingM, provider, fetchedAt, unavailable } = elevation;
  const source = `provider=${provider} fetched=${iso(fetchedAt)}`;
  // The order matters: the unavailable and empty cases must return before rangeText sees the
  // altitudes.
  if (unavailable) return `elevation: unavailable ${source}`;
  if (altitudesM.length === 0) return `elevation: empty ${source}`;
  const range = rangeText(altitudesM, 1);
  return `elevation: samples=${altitudesM.length} spacing=${fmt(spacingM)}m range=${range}m ${source}`;
}

function verdictsLine(segments: readonly SegmentAnalysis[]): string {
  const counts = new Map<string, number>();
  // A Map keeps insertion order, so verdicts are printed in the order in which they first occur
  // among the segments.
  for (const { verdict } of segments) counts.set(verdict, (counts.get(verdict) ?? 0) + 1);
  const texts = [...counts].map(([verdict, count]) => `${verdict}=${count}`);
  return `verdicts: ${texts.join(" ") || "none"}`;
}

function segmentLine(segment: SegmentAnalysis): string {
  const { index, distanceM, elapsedMs, speedMS, thresholdM, verdict } = segment;
  // The cells are joined without a separator, so the padding alone forms the columns. The widths
  // have to match the header line in buildTrailReport. Index 12 becomes "    12→13  ".
  return [
    `  ${String(index).padStart(4)}→${String(index + 1).padEnd(4)}`,
    `${fmt(distanceM).padStart(8)}m`,
    `${fmt(elapsedMs / 1000).padStart(7)}s`,
    `${fmt(speedMS).padStart(9)}m/s`,
    fmtAcc(segment.accuracyA).padStart(6),
    fmtAcc(segment.accuracyB).padStart(6),
    `${fmt(thresholdM).padStart(8)}m`,
    (segment.touchesEndpoint ? "YES" : "-").padStart(6),
    `  ${verdict}`,
  ].join("");
}

/** A range of points around suspicious segments. */
interface ContextWindow {
  /**
   * Both ends are point indices and count as part of the window.
   */
  from: number;
  to: number;
  label: string;
}

/** The windows around segments in trail order; overlapping ones become one. */
function mergeWindows(segments: readonly SegmentAnalysis[]): ContextWindow[] {
  const windows: ContextWindow[] = [];
  for (const { index, verdict } of segments) {
    // A segment joins points index and index + 1, so segment 10 gets points 7 to 14. Near the ends
    // of a trail the range runs past the existing points; it isn't clamped here.
    const [from, to] = [index - CONTEXT_WINDOW_POINTS, index + 1 + CONTEXT_WINDOW_POINTS];
    const label = `${index}→${index + 1} (${verdict})`;
    const last = windows.at(-1);
    // Needs segments sorted by index. After 7 to 14, segment 17 starts at 14 and is merged into 7
    // to 21, while segment 18 starts at 15 and opens a new window.
    if (last && from <= last.to) {
      last.to = to;
      last.label += `, ${label}`;
    } else {
      windows.push({ from, to, label });
    }
  }
  return windows;
}

/** Points around the suspicious segments. */
function contextLines(segments: readonly SegmentAnalysis[], points: Trail["points"]): string[] {
  // filter returns a new array, so sorting it leaves the caller's order of segments untouched.
  const suspicious = segments
    .filter(({ verdict }) => verdict !== "normal")
    .sort((a, b) => a.index - b.index);
  return mergeWindows(suspicious).flatMap(({ from, to, label }) => [
    "",
    `context ${label}:`,
    POINT_TABLE_HEADER,
    ...pointLines(points, from, to),
  ]);
}

/** Text report on the capture quality of a trail. */
export function buildTrailReport(trail: Trail, name: string, topN = DEFAULT_TOP_N): string {
  const { pinId, points, intervalM, startedAt, endedAt } = trail;
  const segments = analyzeTrail(trail);
  // Takes the head of the list, which relies on analyzeTrail putting the longest segments first. A
  // suspicious segment beyond topN is counted in the verdicts but gets no context.
  const longest = segments.slice(0, topN);
  return [
    `=== ${name} (pin ${pinId}) ===`,
    `points=${points.length} intervalM=${intervalM} duration=${fmt((endedAt - startedAt) / 60_000)}min`,
    `started=${iso(startedAt)} ended=${iso(endedAt)}`,
    pressureLine(trail),
    elevationLine(trail),
    verdictsLine(segments),
    `gap rule: dist > ${TRAIL_GAP_MIN_INTERVALS}x threshold AND elapsed >= ${TRAIL_GAP_MIN_MS}ms`,
    "longest segments:",
    "  seg      dist      dt      speed  accA  accB  thresh  ends  verdict",
    ...longest.map(segmentLine),
    ...contextLines(longest, points),
  ].join("\n");
}

/** Every point of a trail. */
export function buildTrailPointDump(
  { pinId, points, startedAt, endedAt, intervalM }: Omit<Trail, "elevation" | "pressureTimeline">,
  name: string,
): string {
  return [
    `=== POINTS: ${name} (pin ${pinId}) ===`,
    `points=${points.length} intervalM=${intervalM}`,
    `started=${iso(startedAt)} ended=${iso(endedAt)}`,
    "(t is UTC time-of-day; dt and dist are from the PREVIOUS point)",
    POINT_TABLE_HEADER,
    ...pointLines(points, 0, points.length - 1),
  ].join("\n");
}
