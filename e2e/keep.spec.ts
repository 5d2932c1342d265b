/*
 * Checks that changes reach the browser's storage, and that the app tells the user when they
 * don't. Most failures are staged by replacing functions of IndexedDB inside the page: opening
 * stays silent, a commit aborts, or a put throws. Flags on `window` switch some of them on and off
 * during a test. Whether something was really stored is often read from a second page of the same
 * context, which shares the storage but not the memory of the first.
 */
import { type BrowserContext, expect, type Locator, type Page, test } from "@playwright/test";
import type { Trail } from "@/store/types";
import { markPin } from "./markPin";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const WALKS = 10;
const POINTS_PER_WALK = 5000;

/** Several megabytes of trails. */
function walks(): Record<string, Trail> {
  // Ten walks of 5000 points make 50,000 points. Dividing by 99,991 gives latitudes with many
  // decimals, which makes the stored text longer; neighbouring points are about 1.1 m and 3 s
  // apart.
  const points = Array.from({ length: POINTS_PER_WALK }, (_, at) => ({
    latitude: 47 + at / 99_991,
    longitude: 8,
    t: 1_700_000_000_000 + at * 3000,
    accuracy: 5,
  }));
  return Object.fromEntries(
    Array.from({ length: WALKS }, (_, index) => [
      `pin${index}`,
      { pinId: `pin${index}`, points, startedAt: 0, endedAt: 1, intervalM: 3 },
    ]),
  );
}

const nightMode = (page: Page) => page.getByRole("switch", { name: /^Night Mode/ });
/**
 * The name also contains the chosen side, which the last test reads.
 */
const buttonSide = (page: Page) => page.getByRole("button", { name: /^Button side/ });

const openWithWalks = (page: Page) => openWithState(page, { lastTab: "settings", trails: walks() });

/**
 * Opens a second page on the same storage. The switch is on the settings tab, so seeing it also
 * shows that the planted `lastTab` was read.
 */
async function openAgain(context: BrowserContext): Promise<Page> {
  const page = await context.newPage();
  await page.goto("/");
  await expect(nightMode(page)).toBeVisible();
  return page;
}

/**
 * Clicks at a given time of day. The delay is computed inside the page, so the time Playwright
 * needs to get there doesn't shift the click: a call that arrives 40 ms into a lead of 300 ms
 * waits the other 260.
 */
function pressAt(atMs: number, control: Locator): Promise<void> {
  return control.evaluate(
    (element: HTMLElement, at) =>
      new Promise<void>((done) => setTimeout(() => done(element.click()), at - Date.now())),
    atMs,
  );
}

test("a browser that stores nothing opens the app, and it says so", async ({ page }) => {
  // Init scripts run before the page's own scripts, so even the first attempt to open a database
  // gets the silent request.
  await page.addInitScript(() => {
    // A request that never succeeds or fails.
    indexedDB.open = () => new EventTarget() as IDBOpenDBRequest;
  });
  await page.goto("/");
  await page.getByRole("button", { name: "Skip" }).click();
  await expect(page.getByText(/^Nothing can be saved/)).toBeVisible();
});

test("pins replace the welcome when the storage answers late", async ({ page }) => {
  await openWithState(page, { pins: [plantedPin("Tent")] });
  // Added after the state was planted, so it takes effect with the reload below and the pin is
  // already stored by then.
  await page.addInitScript(() => {
    const open = indexedDB.open.bind(indexedDB);
    indexedDB.open = (name) => {
      if (name !== "pellmora") return open(name);
      const late = new EventTarget() as IDBOpenDBRequest;
      // Makes the real request late and passes its result on through the object the app already
      // holds. This reaches a handler set as `onsuccess`, not one added with `addEventListener`,
      // and no upgrade event is passed on, so the database must already exist.
      const answer = () => {
        const request = open(name);
        request.onsuccess = (event) => {
          Object.assign(late, { result: request.result });
          late.onsuccess?.(event);
        };
      };
      // Lets the test choose the moment of the answer: after the welcome is visible.
      Reflect.set(window, "answer", answer);
      return late;
    };
  });
  await page.reload();
  await expect(page.getByRole("button", { name: "Skip" })).toBeVisible();
  await page.evaluate(() => Reflect.get(window, "answer")());
  await expect(page.getByRole("button", { name: /^Tent/ })).toBeVisible();
});

test('a full device shows a warning, and "saved" appears only once a pin is stored', async ({
  page,
}) => {
  await page.addInitScript(() => {
    const { commit } = IDBTransaction.prototype;
    // A normal function, since `this` has to be the transaction. Aborting discards all its writes,
    // as a full device would. It takes effect where the app calls `commit` itself; a transaction
    // that completes on its own doesn't pass here.
    IDBTransaction.prototype.commit = function () {
      if (Reflect.get(window, "isFull")) this.abort();
      else commit.call(this);
    };
  });
  await Walker.start(page, { at: { latitude: 46.56, longitude: 7.89 } });
  await openWithState(page, { lastTab: "home" });
  await expect(page.getByRole("button", { name: "Actions" })).toBeVisible();
  // Set after the app has started, so its first writes still succeed.
  await page.evaluate(() => Reflect.set(window, "isFull", true));
  await markPin(page, "Tent");
  const banner = page.getByText(/^Nothing can be saved/);
  const folded = page.getByRole("button", { name: /^Nothing can be saved/ });
  // The banner may already have folded into a button. `first` is needed because `or` could match
  // both, which Playwright refuses.
  await expect(banner.or(folded).first()).toBeVisible();
  await page.getByRole("tab", { name: "Compass" }).click();
  // Waits for the tab change, since both tabs have a button "Actions".
  await expect(page.getByRole("button", { name: "Lock current bearing" })).toBeVisible();
  await markPin(page, "Tent");
  const dialog = page.getByRole("dialog", { name: /^Nothing can be saved/ });
  await dialog.getByRole("button", { name: "OK" }).click();
  const said = page.getByRole("status").getByText("Location saved: Tent");
  await expect(said).toHaveCount(0);
  // Nothing is pressed after this: the app has to try again by itself, and the announcement may
  // appear only then.
  await page.evaluate(() => Reflect.set(window, "isFull", false));
  await expect(said).toBeAttached();
});

test("pins are stored again after the browser has deleted the storage", async ({
  page,
  context,
}) => {
  await openWithState(page, { pins: [plantedPin("Tent")] });
  await expect(page.getByRole("button", { name: /^Tent/ })).toBeVisible();
  await page.evaluate(
    () =>
      new Promise((resolve) => {
        // A deletion succeeds once all connections to the database are closed, so this also
        // requires the open page to give up its own.
        indexedDB.deleteDatabase("pellmora").onsuccess = resolve;
      }),
  );
  const other = await context.newPage();
  await other.goto("/");
  // This page starts with empty memory, so the pin it shows had to be written again after the
  // deletion.
  await expect(other.getByRole("button", { name: /^Tent/ })).toBeVisible();
});

test.describe("with the app's files kept offline", () => {
  // Both tests wait for `serviceWorker.ready`, which doesn't resolve without an active worker.
  test.use({ serviceWorkers: "allow" });

  test("they are deleted when a pin needs the space", async ({ page }) => {
    await Walker.start(page, { at: { latitude: 46.56, longitude: 7.89 } });
    await page.goto("/");
    await page.getByRole("button", { name: "Skip" }).click();
    await page.evaluate(async () => {
      await navigator.serviceWorker.ready;
      const { put } = IDBObjectStore.prototype;
      // Each put fails as on a full device until a cache is deleted. The replaced `delete`
      // restores the real `put` first, so the pin can be stored once the app has given up its
      // files.
      IDBObjectStore.prototype.put = () => {
        throw new DOMException("Full", "QuotaExceededError");
      };
      const forget = caches.delete.bind(caches);
      caches.delete = (name) => {
        IDBObjectStore.prototype.put = put;
        return forget(name);
      };
    });
    // The browser estimates in bytes; dividing by 1e6 gives megabytes. More than 5 before shows
    // that there were files to delete, less than 1 afterwards that they are gone. The second check
    // polls, since the space may be released after the pin is announced.
    const usedMb = () =>
      page.evaluate(async () => ((await navigator.storage.estimate()).usage ?? 0) / 1e6);
    expect(await usedMb()).toBeGreaterThan(5);
    await markPin(page, "Tent");
    await expect(page.getByRole("status").getByText("Location saved: Tent")).toBeAttached();
    await expect.poll(usedMb).toBeLessThan(1);
  });

  test("they stay when Safari ends the storage's process, and a pin that wasn't stored stays, too", async ({
    page,
    context,
  }) => {
    await page.addInitScript(() => {
      const text = "Connection to Indexed Database server lost. Refresh the page to try again";
      const { commit } = IDBTransaction.prototype;
      IDBTransaction.prototype.commit = function () {
        if (!Reflect.get(window, "isLost")) return commit.call(this);
        // `abort` alone would leave the transaction's error null. An own property hides the
        // inherited getter, so the app reads this error instead.
        Object.defineProperty(this, "error", { value: new DOMException(text, "UnknownError") });
        this.abort();
      };
    });
    await Walker.start(page, { at: { latitude: 46.56, longitude: 7.89 } });
    await page.goto("/");
    await page.getByRole("button", { name: "Skip" }).click();
    await page.evaluate(() => navigator.serviceWorker.ready);
    // The test doesn't reload the page, the app has to. Waiting starts before the failure is
    // switched on, and the reload also removes the flag from `window`, so storing works again.
    const reloaded = page.waitForEvent("load");
    await page.evaluate(() => Reflect.set(window, "isLost", true));
    await markPin(page, "Tent");
    await reloaded;
    const other = await context.newPage();
    await other.goto("/");
    for (const shown of [page, other]) {
      await expect(shown.getByRole("button", { name: /^(New, )?Tent/ })).toBeVisible();
    }
    // The cache is still there: unlike a full device, a lost connection is no reason to delete the
    // files.
    expect(await page.evaluate(() => caches.keys())).toHaveLength(1);
  });
});

test("the last change is kept when the page is closed at once, however much is stored", async ({
  page,
  context,
}) => {
  await openWithWalks(page);
  await nightMode(page).click();
  // Closes without waiting for anything, so a write slowed down by megabytes of trails would be
  // cut off.
  await page.close();
  await expect(nightMode(await openAgain(context))).toBeChecked();
});

test("two windows that write at the same moment keep each other's change", async ({
  page,
  context,
}) => {
  await openWithWalks(page);
  const other = await openAgain(context);
  const soon = Date.now() + 300;
  await Promise.all([pressAt(soon, nightMode(page)), pressAt(soon, buttonSide(other))]);
  // Each window is checked for the change made in the other one, without a reload.
  await expect(buttonSide(page)).toHaveAccessibleName(/Left/);
  await expect(nightMode(other)).toBeChecked();
});
