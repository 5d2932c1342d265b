/*
 * Checks how notes are split into plain text and links, and which values count as notes at all.
 * Each case lists the expected segments in order, with plain strings standing for text segments.
 */
import { expect, test } from "vitest";
import { hasNotes, parseNoteLinks } from "./noteLinks";

/**
 * target differs from the text where the link needs a scheme that the notes lack, as with www
 * addresses.
 */
const url = (text: string, target = text) => ({ kind: "url", text, url: target });
const email = (text: string) => ({ kind: "email", text, url: `mailto:${text}` });
const phone = (text: string, target: string) => ({ kind: "phone", text, url: target });

test.each<[notes: string, segments: (string | object)[]]>([
  ["", []],
  ["Key under the mat", ["Key under the mat"]],
  ["   ", ["   "]],
  ["See https://example.org/a?b=1.", ["See ", url("https://example.org/a?b=1"), "."]],
  ["(www.example.org)", ["(", url("www.example.org", "https://www.example.org"), ")"]],
  ["HTTP://example.org", ["HTTP://example.org"]],
  ["HTTP://a@example.org", [url("HTTP://a@example.org")]],
  // The whole domain belongs to the address, but not what is only glued to it.
  ["Ask hut@mail.example.org.", ["Ask ", email("hut@mail.example.org"), "."]],
  [
    "hut@example.co.uk,www.a.org",
    [email("hut@example.co.uk"), ",", url("www.a.org", "https://www.a.org")],
  ],
  ["mail:hut@example.org", [email("mail:hut@example.org")]],
  ["Gate +41 44-123 45 67!", ["Gate ", phone("+41 44-123 45 67", "tel:+41441234567"), "!"]],
  ["(044) 123\n45 67", [phone("(044) 123\n45 67", "tel:0441234567")]],
  ["2024-05-17", [phone("2024-05-17", "tel:20240517")]],
  ["1 2 3 4 5 6", ["1 2 3 4 5 6"]],
  ["1234567890123456 a@b.ch", ["1234567890123456 ", email("a@b.ch")]],
])("links in %j", (notes, expected) => {
  const segments = parseNoteLinks(notes);
  expect(segments).toEqual(
    expected.map((segment) =>
      typeof segment === "string" ? { kind: "text", text: segment } : segment,
    ),
  );
  // Joined together, the segments must give back the notes exactly, with no character lost or
  // doubled.
  expect(segments.map(({ text }) => text).join("")).toBe(notes);
});

test("blank notes have no content", () => {
  expect([" \n", "", undefined, null, 7, " a "].map(hasNotes)).toEqual([
    false,
    false,
    false,
    false,
    false,
    true,
  ]);
});
