/*
 * Builds the text in one pass over the parser's events. Block edges and line breaks only raise a
 * pending count, which the next visible text writes out, so breaks around empty elements don't
 * pile up.
 */
import { Parser } from "htmlparser2";
import { entryOf } from "@/lib/entryOf";

const UNREAD = new Set(["script", "style", "template"]);
/** Line breaks before and after a block element. */
const EDGES: Record<string, number> = {
  ...Object.fromEntries(["div", "li", "tr", "hr"].map((name) => [name, 1])),
  ...Object.fromEntries(
    ["p", "h1", "h2", "h3", "h4", "h5", "h6", "ul", "ol", "table", "blockquote"].map((name) => [
      name,
      2,
    ]),
  ),
};

/** The text of a listing's HTML, without scripts and styles. */
export function stripHtml(html: string): string {
  let text = "";
  // A count, because these elements can nest.
  let unread = 0;
  let lines = 0;
  let bullet = "";

  function edge(name: string) {
    // The maximum, not the sum: a closing p followed by an opening p gives 2 breaks, not 4.
    lines = Math.max(lines, entryOf(EDGES, name) ?? 0);
    if (name === "td") text += " ";
  }
  const parser = new Parser({
    onopentagname(name) {
      if (UNREAD.has(name)) unread++;
      edge(name);
      if (name === "br") lines++;
      if (name === "li") bullet = "• ";
    },
    ontext(piece) {
      if (unread > 0) return;
      // Whitespace in HTML is one space.
      const words = piece.replace(/\s+/g, " ");
      if (lines === 0 && bullet === "") {
        text += words;
      } else if (words !== " ") {
        // Three br in a row count 3 but write 2, one blank line.
        text += "\n".repeat(Math.min(lines, 2)) + bullet + words.trimStart();
        lines = 0;
        bullet = "";
      }
    },
    onclosetag(name) {
      if (UNREAD.has(name)) unread--;
      if (name === "li") bullet = "";
      edge(name);
    },
  });
  parser.end(html);
  return text.replace(/ +/g, " ").replace(/ \n/g, "\n").trim();
}
