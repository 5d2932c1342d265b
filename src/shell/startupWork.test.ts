/*
 * Checks that a changed phone language reaches i18n through `applyLayoutDirection` when the test's
 * store has no language override.
 */
import { expect, test, vi } from "vitest";
import { i18n } from "@/i18n";
import { applyLayoutDirection } from "./startupWork";

test("a window that opens after the phone's language has changed shows the new one", async () => {
  vi.spyOn(navigator, "languages", "get").mockReturnValue(["nl-NL"]);
  applyLayoutDirection();
  await vi.waitFor(() => expect(i18n.language).toBe("nl"));
});
