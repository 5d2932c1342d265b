import { readFileSync } from "node:fs";
import { expect, type Locator, type Page } from "@playwright/test";
import { fixesOf, type LogFix, parseGpsLog } from "@/location/gpsLog/lines";
import { plantText } from "./plantState";
import type { Walker } from "./walker";

/** Interval of live positions far from a pin. */
const STEP_MS = 2000;

/**
 * A GPS log of a real walk, which the app replays in place of live positions. The tests fast-forward the
 * page's clock, so that minutes take seconds on any machine.
 *
 * The files are exported from the developer tab, without the lines that aren't replayed.
 */
export class RecordedWalk {
  readonly fixes: readonly LogFix[];
  private readonly text: string;

  constructor(private readonly file: string) {
    this.text = readFileSync(new URL(`recordings/${file}`, import.meta.url), "utf8");
    this.fixes = fixesOf(parseGpsLog(this.text));
  }

  /** Starts the replay and opens the list of pins. The walker is moved to the end of the walk. */
  async begin(page: Page, walker: Walker): Promise<void> {
    const { lat: latitude, lng: longitude } = this.fixes.at(-1)!;
    await walker.walkTo({ latitude, longitude }, { speedMps: 1e6 });
    await plantText(page, `pellmora-gps-logs/${this.file}/0`, this.text);
    await page.goto("/gps-logs");
    await page
      .getByRole("group", { name: this.file })
      .getByRole("button", { name: "Replay" })
      .click();
    await page.getByRole("button", { name: "Back" }).click();
  }
}

/** Continues the walk until an element is visible. */
export async function walkUntil(page: Page, element: Locator): Promise<void> {
  const step = async () => {
    await page.clock.fastForward(STEP_MS);
    return element.isVisible();
  };
  await expect.poll(step, { intervals: [0], timeout: 60_000 }).toBe(true);
}
