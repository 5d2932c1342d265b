import { expect, test } from "vitest";
import { openLink } from "./index.web";

test.each(["javascript:alert(1)", " Java\tScript:alert(1)", "no link"])(
  "%j never reaches the page",
  async (url) => {
    // Node has no `window`, so an attempt to open the link would throw.
    await expect(openLink(url)).resolves.toBe(false);
  },
);
