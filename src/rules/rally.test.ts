/*
 * Three tables of cases cover how a code is found in pasted text, how new codes look and which
 * interval a mode yields. Text without a usable code is expected to give an empty string rather
 * than an error, so those rows matter as much as the positive ones.
 */
import { expect, test } from "vitest";
import { newRallyId, normalizeRallyCode, resolveRallyProfile } from "./rally";

test.each([
  ["  abcd2345 ", "ABCD2345"],
  ["https://pellmora.example/r/abcd2345", "ABCD2345"],
  ["https://pellmora.example/r/abcd2345/", "ABCD2345"],
  ["https://pellmora.example/r/abcd2345?from=qr#top", "ABCD2345"],
  ["DEV-RALLY", "dev-rally"],
  // The last part of this path is a query, not a code.
  ["https://pellmora.example/r/abcd2345/?from=qr", ""],
  ["/", ""],
  ["?abcd2345", ""],
  ["", ""],
  // The text of other QR codes must not become a key of the database.
  ["https://elsewhere.example/menu.pdf", ""],
  ["abcd234", ""],
  ["abcd23456", ""],
  ["ABCD0123", ""],
  ["ABCD.$[]", ""],
  ["ABCD2345\n", "ABCD2345"],
  ["Join my Rally on Pellmora · code ABCD2345", "ABCD2345"],
  ["[12/29/26, 2:03 PM] Anna: Join my Rally on Pellmora · code ABCD2345", "ABCD2345"],
  ["Rally-Code „QRSTUVWX“. Standard!", "QRSTUVWX"],
  ["Join my Rally at https://pellmora.example/r/abcd2345", "ABCD2345"],
  ["Meet me at the standard place", ""],
  ["http://MENUCARD.example/a", ""],
])("%j contains the rally code %j", (text, code) => {
  expect(normalizeRallyCode(text)).toBe(code);
});

test("new codes are valid, unique and use the whole alphabet", () => {
  // The 500 codes hold 4,000 characters, so it is practically impossible that one of the 32
  // letters and digits is missing or that two codes are equal, although the codes are random.
  const codes = Array.from({ length: 500 }, newRallyId);
  for (const code of codes) expect(normalizeRallyCode(code)).toBe(code);
  expect(new Set(codes).size).toBe(500);
  expect(new Set(codes.join("")).size).toBe(32);
});

test.each([
  ["normal", 120_000, 120_000, 100],
  ["normal", 0, 300_000, 100],
  ["normal", null, 300_000, 100],
  ["boost", 120_000, 10_000, 0],
] as const)(
  "%s with an interval of %s publishes every %i ms",
  (mode, given, intervalMs, metres) => {
    // Both 0 and null fall back to the 300,000 ms of the profile, and boost ignores the given
    // interval.
    expect(resolveRallyProfile(mode, given)).toMatchObject({ intervalMs, distanceM: metres });
  },
);
