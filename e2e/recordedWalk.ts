import { readFileSync } from "node:fs";
import { expect, type Locator, type Page } from "@playwright/test";
import { fixesOf, type LogFix, parseGpsLog } from "@/location/gpsLog/lines";
import type { Walker } from "./walker";

/** Far from a pin, a live position comes as seldom. */
const STEP_MS = 2000;

/**
 * A walk that the app has recorded, with all that a phone gets wrong on its way, and that it plays
 * back in place of live positions. The page's clock leaps ahead while there is nothing to look at:
 * minutes on foot take seconds, and however slow the machine, nothing is missed.
 *
 * The files are exported from the developer's tab, without the lines that aren't played back.
 */
export class RecordedWalk {
  readonly fixes: readonly LogFix[];
  private readonly text: string;

  constructor(private readonly file: string) {
    this.text = readFileSync(new URL(`recordings/${file}`, import.meta.url), "utf8");
    this.fixes = fixesOf(parseGpsLog(this.text));
  }

  /** Leads to the list of pins, with the walk begun. The walker will stand where it ends. */
  async begin(page: Page, walker: Walker): Promise<void> {
    const { lat: latitude, lng: longitude } = this.fixes.at(-1)!;
    await walker.walkTo({ latitude, longitude }, { speedMps: 1e6 });
    // As a page leaves the end of a recording that is closed before it is written.
    const key = `pellmora-gps-log-tail${JSON.stringify([this.file, 0])}`;
    await page.evaluate(([name, text]) => localStorage.setItem(name, text), [
      key,
      this.text,
    ] as const);
    await page.goto("/gps-logs");
    await page
      .getByRole("group", { name: this.file })
      .getByRole("button", { name: "Replay" })
      .click();
    await page.getByRole("button", { name: "Back" }).click();
  }
}

/** Goes on with the walk until something is seen. */
export async function walkUntil(page: Page, seen: Locator): Promise<void> {
  const goOn = async () => {
    await page.clock.fastForward(STEP_MS);
    return seen.isVisible();
  };
  await expect.poll(goOn, { intervals: [0], timeout: 60_000 }).toBe(true);
}
