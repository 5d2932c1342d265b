/** Letters that are read from the right, and those that are not. */
const FROM_RIGHT = /[\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFC]/;
const FROM_LEFT = /(?![\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFC])\p{L}/u;
/** A number with its sign and unit: "±5", "−10°", "72%", "5 km". */
const FIGURE = /(?<![\d\p{L}])[±+\-−]?\d(?:[\d.,]*\d)?(?:°[CF]?|%|\s?[A-Za-z][A-Za-z/]*)?/gu;
const BARE_FIGURE = /^[\d.,]+$/;
const SEPARATOR = /(\s*·\s+)/;

const RIGHT_TO_LEFT_MARK = "\u200F";
/** Reads from the left, whatever stands around it. */
export const fromLeft = (text: string) => `\u2066${text}\u2069`;
/** Reads in the direction of its own first letter. */
const byItself = (text: string) => `\u2068${text}\u2069`;

export const readsFromRight = (text: string): boolean => FROM_RIGHT.test(text);

/** The first letter of a line decides how it runs; a foreign one must not turn our texts round. */
export function ledFromRight(text: string): string {
  const foreign = text.search(FROM_LEFT);
  const isLed = foreign === -1 || text.search(FROM_RIGHT) < foreign;
  return readsFromRight(text) && !isLed ? RIGHT_TO_LEFT_MARK + text : text;
}

/** What fills a gap in a text that is read from the right, such as somebody's name. */
export function filling(value: string): string {
  const isForeign = FROM_LEFT.test(value) || (/\d\D/.test(value) && !readsFromRight(value));
  return isForeign ? byItself(value) : value;
}

const withFigures = (text: string) =>
  text.replace(FIGURE, (figure) => (BARE_FIGURE.test(figure) ? figure : fromLeft(figure)));

/**
 * A text for a screen that is read from the right: signs stay at their number, and what is joined
 * by dots follows one another from the right, whatever script each part is written in.
 */
export function inReadingOrder(text: string): string {
  const isOurs = readsFromRight(text);
  const [first = "", ...rest] = text.split(SEPARATOR);
  if (rest.length === 0) return isOurs ? withFigures(first) : text;
  // Without any letter it goes on after a text of ours; between foreign ones it stays as it is.
  if (!isOurs && (first !== "" || FROM_LEFT.test(text))) {
    return first === "" ? text.replace(FIGURE, fromLeft) : text;
  }
  const ordered = [first, ...rest].map((part, i) => {
    if (i % 2 === 1 || part === "") return part;
    return readsFromRight(part) ? withFigures(part) : fromLeft(part);
  });
  return RIGHT_TO_LEFT_MARK + ordered.join("");
}
