import { type BrowserContext, expect, type Page, test } from "@playwright/test";

const WALKS = 10;
const POINTS_PER_WALK = 5000;

/** Some megabytes of walks, as a long summer leaves them. */
async function storeWalks(context: BrowserContext): Promise<void> {
  const points = Array.from({ length: POINTS_PER_WALK }, (_, at) => ({
    latitude: 47 + at / 99_991,
    longitude: 8,
    t: 1_700_000_000_000 + at * 3000,
    accuracy: 5,
  }));
  const trails = Object.fromEntries(
    Array.from({ length: WALKS }, (_, index) => [
      `pin${index}`,
      { pinId: `pin${index}`, points, startedAt: 0, endedAt: 1, intervalM: 3 },
    ]),
  );
  const state = { hasCompletedOnboarding: true, lastTab: "settings", trails };
  const page = await context.newPage();
  await page.route("**/empty", (route) => route.fulfill({ contentType: "text/html", body: " " }));
  await page.goto("/empty");
  await page.evaluate(
    (text) =>
      new Promise<void>((done) => {
        const opening = indexedDB.open("pellmora");
        opening.onupgradeneeded = () => opening.result.createObjectStore("texts");
        opening.onsuccess = () => {
          const writing = opening.result.transaction("texts", "readwrite");
          writing.objectStore("texts").put(text, "pellmora-store");
          writing.oncomplete = () => done();
        };
      }),
    JSON.stringify({ state }),
  );
  await page.close();
}

const nightMode = (page: Page) => page.getByRole("switch", { name: /^Night Mode/ });
const buttonSide = (page: Page) => page.getByRole("button", { name: /^Button side/ });

async function open(context: BrowserContext): Promise<Page> {
  const page = await context.newPage();
  await page.goto("/");
  await expect(nightMode(page)).toBeVisible();
  return page;
}

test("the last change is kept when the page is closed at once, however much is stored", async ({
  context,
}) => {
  await storeWalks(context);
  const page = await open(context);
  await nightMode(page).click();
  await page.close();
  await expect(nightMode(await open(context))).toBeChecked();
});

test("two windows that write at the same moment keep each other's change", async ({ context }) => {
  await storeWalks(context);
  const [one, other] = [await open(context), await open(context)];
  await Promise.all([nightMode(one).click(), buttonSide(other).click()]);
  await expect(buttonSide(one)).toHaveAccessibleName(/Left/);
  await expect(nightMode(other)).toBeChecked();
});
