/** Letters of right-to-left scripts, and those of all others. */
const RTL_LETTER = /[\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFC]/;
const LTR_LETTER = /(?![\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFC])\p{L}/u;
/** A number with its sign and unit: "±5", "−10°", "72%", "5 km". */
const FIGURE = /(?<![\d\p{L}])[±+\-−]?\d(?:[\d.,]*\d)?(?:°[CF]?|%|\s?[A-Za-z][A-Za-z/]*)?/gu;
const BARE_FIGURE = /^[\d.,]+$/;
const SEPARATOR = /(\s*·\s+)/;

const RIGHT_TO_LEFT_MARK = "\u200F";
/** Isolates a text as left-to-right. */
export const isolateLtr = (text: string) => `\u2066${text}\u2069`;
/** Isolates a text in the direction of its first letter. */
const isolate = (text: string) => `\u2068${text}\u2069`;

export const isRtlText = (text: string): boolean => RTL_LETTER.test(text);

/**
 * Adds a mark to right-to-left texts that start with a Latin letter, which would otherwise set their
 * direction.
 */
export function markRtl(text: string): string {
  const latin = text.search(LTR_LETTER);
  const startsRtl = latin === -1 || text.search(RTL_LETTER) < latin;
  return isRtlText(text) && !startsRtl ? RIGHT_TO_LEFT_MARK + text : text;
}

/** Isolates a right-to-left value that is inserted into a left-to-right text, such as a name. */
export const isolateRtlValue = (value: string) => (isRtlText(value) ? isolate(value) : value);

/** Isolates a left-to-right value that is inserted into a right-to-left text. */
export function isolateLtrValue(value: string): string {
  const isLtr = LTR_LETTER.test(value) || (/\d\D/.test(value) && !isRtlText(value));
  return isLtr ? isolate(value) : value;
}

const isolateFigures = (text: string) =>
  text.replace(FIGURE, (figure) => (BARE_FIGURE.test(figure) ? figure : isolateLtr(figure)));

/**
 * Adds direction marks for right-to-left layouts: signs and units stay with their number, and parts
 * joined by " · " are ordered from right to left, whatever their script.
 */
export function addDirectionMarks(text: string): string {
  const isRtl = isRtlText(text);
  const [first = "", ...rest] = text.split(SEPARATOR);
  if (rest.length === 0) return isRtl ? isolateFigures(first) : text;
  // Latin texts stay as they are. A text without letters that begins with the separator continues a
  // right-to-left one.
  if (!isRtl && (first !== "" || LTR_LETTER.test(text))) {
    return first === "" ? text.replace(FIGURE, isolateLtr) : text;
  }
  const ordered = [first, ...rest].map((part, i) => {
    if (i % 2 === 1 || part === "") return part;
    return isRtlText(part) ? isolateFigures(part) : isolateLtr(part);
  });
  return RIGHT_TO_LEFT_MARK + ordered.join("");
}
