import { expect, test } from "vitest";
import { openLink } from "./index.web";

test.each(["javascript:alert(1)", " Java\tScript:alert(1)", "no link"])(
  "%j never reaches the page",
  async (url) => {
    // There is no page here: whatever came so far would fail.
    await expect(openLink(url)).resolves.toBe(false);
  },
);
