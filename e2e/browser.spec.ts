/*
 * Checks how the app behaves as a web page: browser history, keyboard focus, screen reader output,
 * wide windows, installation, and use without a network. Most tests plant a state and then work
 * through roles and names, as assistive technology does. The offline tests at the end serve their
 * own copy of the build from a local server, because they rename scripts, remove files and break
 * connections. They steer that server through listeners that run before its own handler, and wait
 * for the service worker before they take the network away.
 */
import { cp, readFile, rename, rm, writeFile } from "node:fs/promises";
import type { Server } from "node:http";
import type { AddressInfo } from "node:net";
import { join } from "node:path";
import { expect, type Page, test } from "@playwright/test";
import { serveFolder } from "../scripts/lib/serveFolder.mjs";
import { restFinger } from "./finger";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const HERE = { latitude: 46.56, longitude: 7.89 };

test("back closes what is open, and only then leaves the screen", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  await openWithState(page, { pins: [plantedPin("Tent", { latitude: 46.57 })] });
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Mark location" }).click();
  const sheet = page.getByRole("dialog", { name: "New location" });
  await sheet.getByLabel("Location name").fill("Hut");
  // The first back only closes the sheet; the button below it must still be there.
  await page.goBack();
  await expect(sheet).toBeHidden();
  await expect(page.getByRole("button", { name: "Actions" })).toBeVisible();

  // Going back from a screen skips the sheet that opened it.
  await page.getByRole("button", { name: /^Tent/ }).click();
  // As the router does when a tab is mounted in the background.
  await page.evaluate(() => history.replaceState({ id: history.state.id }, ""));
  await page.getByRole("button", { name: "Navigate", exact: true }).click();
  await expect(page.getByRole("heading", { name: "Finding Tent" })).toBeVisible();
  // One step has to lead from the compass straight to the list, without showing the pin's sheet
  // again on the way.
  await page.goBack();
  await expect(page.getByRole("button", { name: "Actions" })).toBeVisible();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // With nothing left to close, the same action now leaves the page.
  await page.goBack();
  await expect(page).not.toHaveURL(/home/);
});

test("back leaves a screen that was reloaded with an open sheet", async ({ page }) => {
  await openWithState(page, {
    lastTab: "settings",
    trashedPins: [{ ...plantedPin("Tent"), deletedAt: Date.now() }],
  });
  await page.getByRole("button", { name: "Trash, 1 pin" }).click();
  const row = page.getByRole("button", { name: /^Tent/ });
  await row.click();
  await expect(page.getByRole("dialog")).toBeVisible();
  // The reload discards the open sheet, but browser history outlives a reload. The single step
  // back below must not be used up by an entry that belonged to the sheet.
  await page.reload();
  await expect(row).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("heading", { name: "Settings", exact: true })).toBeVisible();
});

test("back and a reload lead to the last tab, also after a menu in another one", async ({
  page,
}) => {
  await openWithState(page, { lastTab: "map", hasSeenPinMarkersCoach: true });
  const settings = page.getByRole("heading", { name: "Settings", exact: true });
  // Passes through the map and opens and closes a menu there before it ends in Settings. That puts
  // history of another tab behind the current one, which neither a reload nor a step back may
  // return to. Each visible check waits for a step to finish, so that Escape meets an open menu.
  async function openSettings() {
    await page.getByRole("tab", { name: "Map page" }).click();
    await expect(page.getByRole("button", { name: "Follow my position" })).toBeVisible();
    await page.getByRole("button", { name: "Actions" }).click();
    await expect(page.getByRole("button", { name: "Search for places" })).toBeVisible();
    await page.keyboard.press("Escape");
    await page.getByRole("tab", { name: "Settings" }).click();
    await expect(settings).toBeVisible();
  }
  await openSettings();
  await page.reload();
  await expect(settings).toBeVisible();

  await openSettings();
  await page.getByRole("button", { name: /^Units/ }).click();
  await expect(settings).toBeHidden();
  await page.goBack();
  await expect(settings).toBeVisible();
});

test("the app can be installed", async ({ page }) => {
  await page.goto("/");
  // The check for installability is only available through the DevTools protocol, so this test
  // needs Chromium.
  const devtools = await page.context().newCDPSession(page);
  const { installabilityErrors } = await devtools.send("Page.getInstallabilityErrors");
  // Playwright's contexts count as incognito, so this one error is expected. Comparing the whole
  // list makes the test fail on any further obstacle, such as a manifest that can't be used.
  expect(installabilityErrors.map(({ errorId }) => errorId)).toEqual(["in-incognito"]);
});

test("the licences of the packages come with the build", async ({ request }) => {
  // One known package stands for the list. The check fails if the file is missing, or if the host
  // answers with a page in its place.
  expect(await (await request.get("/licenses.txt")).text()).toContain("earcut, ISC");
});

test("a page whose main script failed to load opens it again", async ({ page }) => {
  // Counts requests for the main script: the first is aborted, the second and later ones go
  // through. The test never reloads, so the page has to do it for the button to appear.
  let requests = 0;
  await page.route(/\/index-\w+\.js$/, (route) =>
    ++requests === 1 ? route.abort() : route.continue(),
  );
  await page.goto("/");
  await expect(page.getByRole("button", { name: "Skip" })).toBeVisible();
});

test("a finger that rests on a control presses it", async ({ page }) => {
  await page.goto("/");
  for (const name of ["Skip", "Actions"]) {
    // The returned function lifts the finger, so the press ends only after the rest. "Skip" leads
    // out of onboarding to the screen where "Actions" is, and the menu item below shows that both
    // presses counted.
    const lift = await restFinger(page.getByRole("button", { name }));
    await lift();
  }
  await expect(page.getByRole("button", { name: "Mark location" })).toBeVisible();
});

test("onboarding and tabs can be used by keyboard", async ({ page }) => {
  await page.goto("/");
  const next = page.getByRole("button", { name: "Next" });
  await next.focus();
  await page.keyboard.press("Enter");
  await expect(page.getByRole("heading", { name: "Mark any spot" })).toBeVisible();
  // Not focused again: the button must keep the focus from step to step for these two presses to
  // finish onboarding.
  await page.keyboard.press("Enter");
  await page.keyboard.press("Enter");
  const tabs = page.getByRole("tablist").getByRole("tab");
  await tabs.first().focus();
  // Left from the first tab wraps around to the last. The arrow only moves the focus, and Enter
  // then selects the tab.
  await page.keyboard.press("ArrowLeft");
  await expect(tabs.last()).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(tabs.last()).toHaveAttribute("aria-selected", "true");
  // The map has no heading, but can be moved by keyboard.
  await page.getByRole("tab", { name: "Map page" }).press("Enter");
  await expect(page.getByRole("region", { name: "Map" })).toBeFocused();
  await expect(page).toHaveTitle("Map · Pellmora");
});

test("a map that the app opens with doesn't take the focus", async ({ page }) => {
  await openWithState(page, { lastTab: "map" });
  // Waiting for the title first means that the map page is open by the time the focus is checked.
  await expect(page).toHaveTitle("Map · Pellmora");
  await expect(page.getByRole("region", { name: "Map" })).not.toBeFocused();
});

test("the address of a tab leads to onboarding first", async ({ page }) => {
  // No state is planted, so the app sees a new user even though the address names a tab.
  await page.goto("/settings");
  await page.getByRole("button", { name: "Skip" }).click();
  await expect(page.getByRole("button", { name: "Actions" })).toBeVisible();
});

test("the focus follows the open page, and returns to the row that led there", async ({ page }) => {
  await openWithState(page, {});
  await page.getByRole("tab", { name: "Settings" }).press("Enter");
  await expect(page.getByRole("heading", { name: "Settings", exact: true })).toBeFocused();
  await expect(page).toHaveTitle("Settings · Pellmora");
  const row = page.getByRole("button", { name: /^Theme/ });
  await row.press("Enter");
  await expect(page).toHaveTitle("Theme · Pellmora");

  const radios = page.getByRole("radio");
  // The arrow key must move within the group of radios. The step back then returns the focus to
  // the row in Settings, not to the top of that page.
  await radios.first().press("ArrowRight");
  await expect(radios.nth(1)).toBeFocused();
  await page.goBack();
  await expect(row).toBeFocused();
});

test("the Tab key reaches no hidden control", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  await openWithState(page, {
    pins: [plantedPin("Tent", { latitude: 46.57 })],
    hasSeenMagnetNotice: true,
    hasSeenPinMarkersCoach: true,
  });
  // Looks at the focused element and all its ancestors, since aria-hidden on a container hides
  // everything inside it.
  const isFocusHidden = () =>
    page.evaluate(() => document.activeElement!.closest("[aria-hidden=true]") !== null);
  for (const [path, heading] of [
    // The pin's card covers buttons of the compass.
    ["/compass", "Tent"],
    ["/theme-picker", "Adaptive"],
  ] as const) {
    await page.goto(path);
    await expect(page.getByRole("heading", { name: heading })).toBeVisible();
    // Checked after every press, because a hidden control may have the focus for just one step of
    // the way.
    for (let press = 0; press < 12; press++) {
      await page.keyboard.press("Tab");
      expect(await isFocusHidden()).toBe(false);
    }
  }
});

test("a closing sheet doesn't take the focus back", async ({ page }) => {
  await openWithState(page, { pins: [plantedPin("Tent")] });
  const tent = page.getByRole("button", { name: /^Tent/ });
  // The handle refers to the live array in the page, which the listener keeps filling. A plain
  // evaluate would return a copy taken at once, while it was still empty.
  const places = await page.evaluateHandle(() => {
    const focused: string[] = [];
    addEventListener("focusin", ({ target }) =>
      focused.push((target as Element).closest("[aria-modal]") ? "sheet" : "page"),
    );
    return focused;
  });
  // Two ways to close: the Escape key, and a click near the top of the page, outside the sheet.
  const ways = [() => page.keyboard.press("Escape"), () => page.mouse.click(195, 40)];
  for (const close of ways) {
    await tent.press("Enter");
    await expect(page.getByRole("dialog").getByRole("button", { name: "Cancel" })).toBeVisible();
    // Empties the array in place, because the listener goes on writing to the same one. This drops
    // what was recorded while the sheet opened.
    await places.evaluate((focused) => focused.splice(0));
    await close();
    await expect(tent).toBeFocused();
    await expect(page.getByRole("dialog")).toHaveCount(0);
    // The row having the focus at the end isn't enough. A sheet that took it back for a moment
    // would give "page", "sheet", "page", and only this list reveals it.
    expect(await places.jsonValue()).toEqual(["page"]);
  }
});

test("after deleting a pin by keyboard, the next one has the focus", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  // The pins lie about 111, 222 and 333 m north of the position. Deleting the middle one leaves a
  // neighbour on each side, so the test can tell the next row from the previous one.
  await openWithState(page, {
    pins: [46.561, 46.562, 46.563].map((latitude, index) =>
      plantedPin(`Hut ${index + 1}`, { latitude }),
    ),
  });
  await page.getByRole("button", { name: /^Hut 2/ }).press("Enter");
  await page.getByRole("button", { name: "Edit" }).press("Enter");
  const sheet = page.getByRole("dialog", { name: "Edit location" });
  await sheet.getByRole("button", { name: "Move to Trash" }).press("Enter");
  await expect(page.getByRole("button", { name: /^Hut 3/ })).toBeFocused();
});

test("a control that disappears when pressed hands the focus to what is left around it", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE });
  await openWithState(page, { pins: [plantedPin("Tent"), plantedPin("Hut")] });
  // Also before the first dialog.
  await page.getByRole("button", { name: "Move to Trash, Hut" }).press("Enter");
  await expect(page.getByRole("button", { name: /^Tent/ })).toBeFocused();
  // The Undo button also goes away when it is pressed, and with it the place of the focus.
  await page.getByRole("button", { name: "Undo" }).press("Enter");
  await expect(page.getByRole("button", { name: "Actions" })).toBeFocused();

  await page.getByRole("button", { name: "Actions" }).press("Enter");
  await page.getByRole("button", { name: "Mark location" }).press("Enter");
  // Matches any group, so the same locator finds the button before and after its name changes to
  // "Group: Alps".
  const group = page.getByRole("button", { name: /^Group: / });
  await group.press("Enter");
  await page.getByRole("radio", { name: "New group" }).press("Enter");
  await page.getByLabel("Group name").fill("Alps");
  await page.getByRole("button", { name: "Create" }).press("Enter");
  await expect(group).toHaveAccessibleName("Group: Alps");
  await expect(group).toBeFocused();

  // The menu item that opened the sheet no longer exists, so the focus goes to the button that
  // opened the menu.
  await page.keyboard.press("Escape");
  await expect(page.getByRole("button", { name: "Actions" })).toBeFocused();
});

test("screen readers get the actions of a swipe as buttons, and announcements also inside dialogs", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE, accuracyM: 5 });
  await openWithState(page, { pins: [plantedPin("Tent"), plantedPin("Hut")] });
  // Fingers and mice reach the row instead.
  const { x, y } = (await page.getByRole("button", { name: "Move to Trash, Tent" }).boundingBox())!;
  // A raw click at a point reaches whatever lies on top there, whereas a click on the locator
  // would insist on the button itself. Half a pixel inward keeps the point within the box, even if
  // that is only one pixel wide.
  await page.mouse.click(x + 0.5, y + 0.5);
  const tent = page.getByRole("dialog", { name: "Tent options" });
  await tent.getByText("Cancel").click();
  await expect(tent).toBeHidden();
  await page.getByRole("button", { name: "Add to Favorites, Tent" }).press("Enter");
  await expect(page.getByRole("button", { name: "Favorites, 1 pin" })).toBeVisible();
  // While the rows move, one may be hidden for a moment and ignore the key.
  const trash = page.getByRole("button", { name: "Move to Trash, Hut" });
  const heard = page.getByRole("status").getByText("Hut moved to Trash");
  // Each round presses only if the button is still visible. Once the pin has moved, a further
  // round just waits for the announcement instead of pressing a button that is gone. The short
  // timeouts leave room for many rounds within the 20 seconds.
  await expect(async () => {
    if (await trash.isVisible()) await trash.press("Enter", { timeout: 1000 });
    await expect(heard).toBeAttached({ timeout: 1000 });
  }).toPass({ timeout: 20_000 });
  await expect(trash).toBeHidden();

  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Mark location" }).click();
  const sheet = page.getByRole("dialog", { name: "New location" });
  // The announcement must be inside the dialog, since screen readers may ignore the page behind a
  // modal one.
  await expect(sheet.getByRole("status")).toContainText("Your position: ±");
});

test.describe("in the window of a computer", () => {
  test.use({ viewport: { width: 1440, height: 900 } });

  test("lists and settings are a column in the middle", async ({ page }) => {
    await openWithState(page, { pins: [plantedPin("Tent")] });
    // Checks the position and returns the width for the caller to compare. Precision 0 allows a
    // difference of less than half a pixel: in this window, the middle of the row must be at 720.
    const widthInTheMiddle = async (name: RegExp) => {
      const { x, width } = (await page.getByRole("button", { name }).boundingBox())!;
      expect(x + width / 2).toBeCloseTo(page.viewportSize()!.width / 2, 0);
      return width;
    };
    expect(await widthInTheMiddle(/^Tent/)).toBeLessThan(840);
    await page.getByRole("tab", { name: "Settings" }).click();
    await page.getByRole("button", { name: /^Units/ }).click();
    expect(await widthInTheMiddle(/^Distance/)).toBeLessThan(840);
    // Phones held sideways can be wider than the column.
    await page.setViewportSize({ width: 915, height: 412 });
    // Polled because the layout follows the new size with a delay. The middle is worked out again
    // from the current viewport, now 457.5.
    await expect.poll(() => widthInTheMiddle(/^Distance/)).toBeGreaterThan(840);
  });
});

/** Simulates a new build, whose first script has another name. Returns that name. */
async function release(folder: string): Promise<string> {
  const scripts = join(folder, "_expo/static/js/web");
  // From the page, since scripts that load later can also be called "index".
  const [old] = /index-\w+\.js/.exec(await readFile(join(folder, "index.html"), "utf8"))!;
  const next = `index-${"0123456789abcdef".repeat(2)}.js`;
  await rename(join(scripts, old), join(scripts, next));
  // The page and the worker both have to name the new script, as the old file no longer exists
  // after the rename. In the replacement, "$&" is the matched text itself, so VERSION = "abc"
  // becomes VERSION = "nextabc".
  for (const file of ["index.html", "service-worker.js"]) {
    const text = await readFile(join(folder, file), "utf8");
    await writeFile(
      join(folder, file),
      text.replaceAll(old, next).replace('VERSION = "', "$&next"),
    );
  }
  return next;
}

/** True when all files of the new version are cached. */
const isUpdateComplete = (page: Page) =>
  page.evaluate(async () => (await navigator.serviceWorker.ready).waiting !== null);

/** Serves a copy of the build, which a test can change. */
async function serveCopy(folder: string): Promise<Server> {
  await cp("dist/web", folder, { recursive: true });
  // Port 0 lets the system pick a free one, so tests can run side by side; addressOf reads which
  // it was.
  const server = await serveFolder(folder, 0);
  // Many hosts let browsers keep a page without asking again. The browser's cache has no other files, so
  // that only the service worker can serve them offline.
  server.prependListener("request", ({ url }, response) =>
    response.setHeader("cache-control", url === "/" ? "max-age=86400" : "no-cache"),
  );
  return server;
}

const addressOf = (server: Server) => `http://localhost:${(server.address() as AddressInfo).port}`;

test.describe("without a network", () => {
  // Every test in this group waits for a worker to be ready, which would never happen if the
  // browser context blocked them.
  test.use({ serviceWorkers: "allow" });

  test("the app opens again, also after an update", async ({ page, context }, info) => {
    const folder = info.outputPath("served");
    const server = await serveCopy(folder);
    // On a busy machine, the new build may take longer than users should wait.
    const worker = join(folder, "service-worker.js");
    const text = await readFile(worker, "utf8");
    // Changed before the first visit, so that the worker which gets installed already has the
    // longer timeout.
    await writeFile(worker, text.replace("TIMEOUT_MS = 3000", "TIMEOUT_MS = 100_000"));
    await page.goto(addressOf(server));
    await page.getByRole("button", { name: "Skip" }).click();
    const home = page.getByRole("button", { name: "Actions" });
    // The network may go only once a worker is active. The void keeps evaluate from returning the
    // registration, which can't be passed out of the page.
    await page.evaluate(async () => void (await navigator.serviceWorker.ready));

    await context.setOffline(true);
    // Screens that weren't opened before work offline, too.
    await page.getByRole("tab", { name: "Map page" }).click();
    await expect(page.getByRole("button", { name: "Follow my position" })).toBeVisible();
    // A full page load, unlike the tab change above, so the worker has to answer for the page
    // itself.
    await page.goto(new URL("/language", page.url()).href);
    await page.getByRole("radio", { name: "Deutsch" }).click();
    await expect(page.getByRole("heading", { name: "Sprache" })).toBeVisible();
    await page.getByRole("radio", { name: "English", exact: true }).click();
    await page.goto(new URL("/home", page.url()).href);
    await expect(home).toBeVisible();

    await context.setOffline(false);
    // The build is replaced on disk here, while the name is worked out for the locator and before
    // the next page load.
    const newScript = page.locator(`script[src$="${await release(folder)}"]`);
    await page.goto(new URL("/", page.url()).href);
    await expect(home).toBeVisible();
    await expect(newScript).toBeAttached();
    await expect.poll(() => isUpdateComplete(page)).toBe(true);

    // The host answers with an error page, then not at all.
    await rm(join(folder, "index.html"));
    await page.reload();
    await expect(home).toBeVisible();
    server.close();
    // Closing the server only stops new connections. Open ones could still answer the reload.
    server.closeAllConnections();
    await page.reload();
    await expect(home).toBeVisible();
    // The cached page must be the new one, not that from the first visit.
    await expect(newScript).toBeAttached();
  });

  test("a new build opens only once its scripts are there", async ({ page }, info) => {
    const folder = info.outputPath("served");
    const server = await serveCopy(folder);
    await page.goto(addressOf(server));
    await page.getByRole("button", { name: "Skip" }).click();
    const home = page.getByRole("button", { name: "Actions" });
    await page.evaluate(async () => void (await navigator.serviceWorker.ready));

    // Copied before the release rewrites index.html, so that the server can go on handing out the
    // old page next to the new worker.
    await cp(join(folder, "index.html"), join(folder, "old.html"));
    const next = await release(folder);
    const newScript = page.locator(`script[src$="${next}"]`);
    // Read by the listener at each request, so assigning it changes what the host does from then
    // on.
    let state: "old page" | "missing" | "slow" | "there" = "old page";
    server.prependListener("request", (request, response) => {
      // The listener runs before the server's own handler, which then serves whatever the changed
      // address names.
      if (state === "old page" && request.url === "/") request.url = "/old.html";
      if (!request.url!.endsWith(next)) return;
      // Many hosts answer with the page in place of a missing file.
      if (state === "missing") request.url = "/";
      // Ending the response does nothing now, so the browser keeps waiting for the script.
      if (state === "slow") response.end = () => response;
    });
    /** Resolves to "redundant" if the new worker refuses the files, otherwise to "installed". */
    const update = () =>
      page.evaluate(async () => {
        const registration = await navigator.serviceWorker.ready;
        await registration.update();
        // The new worker is still installing when the update resolves, so its first change of
        // state tells whether it got all files.
        const worker = registration.installing!;
        return new Promise((resolve) => {
          worker.onstatechange = () => resolve(worker.state);
        });
      });
    // The new worker comes with a page that names the old script, a mix that it must refuse.
    expect(await update()).toBe("redundant");
    state = "missing";
    expect(await update()).toBe("redundant");
    await page.reload();
    await expect(home).toBeVisible();
    // The host already sends the new page here, but its script can't be loaded, so the old version
    // has to stay.
    await expect(newScript).toHaveCount(0);

    state = "slow";
    await page.reload();
    await expect(home).toBeVisible();
    await expect(newScript).toHaveCount(0);

    state = "there";
    // Cuts the responses that were left hanging by the "slow" state, so that nothing goes on
    // waiting for them.
    server.closeAllConnections();
    // It may take more than one reload until the new version is complete and takes over.
    await expect(async () => {
      await page.reload();
      await expect(newScript).toBeAttached({ timeout: 1000 });
    }).toPass();
    await expect(home).toBeVisible();
  });

  test("the map shows places that were looked at before", async ({ page, context }) => {
    const isTile = /\/tiles\//;
    await page.goto("/");
    await page.getByRole("button", { name: "Skip" }).click();
    // Set up before the click, so that a quick response isn't missed. Its body is awaited as well,
    // since a tile that is half loaded can't be shown later.
    const loaded = page.waitForResponse(isTile);
    await page.getByRole("tab", { name: "Map page" }).click();
    await (await loaded).finished();
    await page.evaluate(async () => void (await navigator.serviceWorker.ready));

    await context.setOffline(true);
    // Chromium may still report that it is online.
    await page.addInitScript(() => Object.defineProperty(navigator, "onLine", { value: false }));
    const cached = page.waitForResponse(isTile);
    await page.reload();
    // With the network off, a successful response can only come from a cache.
    expect((await cached).ok()).toBe(true);
  });

  test("after a lost signal, the app's files are cached again", async ({ page }, info) => {
    const server = await serveCopy(info.outputPath("served"));
    let isLost = true;
    const tried = new Promise<void>((resolve) => {
      server.prependListener("request", (request) => {
        if (!isLost || !request.url!.startsWith("/vendor/")) return;
        // Drops the connection without any answer, as a lost signal would, instead of sending an
        // error status.
        request.destroy();
        resolve();
      });
    });
    // Installed before the page loads, so that the app's timers use the simulated clock and the
    // wait for another attempt can be skipped below.
    await page.clock.install();
    await page.goto(addressOf(server));
    await tried;
    const hasWorker = () =>
      page.evaluate(async () => !!(await navigator.serviceWorker.getRegistration()));
    await expect.poll(hasWorker).toBe(false);
    // A failed installation must leave no partly filled cache behind.
    expect(await page.evaluate(() => caches.keys())).toEqual([]);
    isLost = false;
    await page.clock.fastForward(30_000);
    await page.evaluate(async () => void (await navigator.serviceWorker.ready));

    // On a weak connection, asking the host for the map engine's worker would take seconds.
    let asksAgain = false;
    // Stays true after the first such request, whatever comes later.
    server.prependListener("request", ({ url }) => (asksAgain ||= url!.startsWith("/vendor/")));
    await page.getByRole("button", { name: "Skip" }).click();
    const tile = page.waitForRequest(/\/tiles\//);
    await page.getByRole("tab", { name: "Map page" }).click();
    // By the time a tile is requested, the map engine is running, so a request for its files would
    // have been noticed already.
    await tile;
    expect(asksAgain).toBe(false);
  });
});
