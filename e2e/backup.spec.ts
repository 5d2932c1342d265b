/*
 * Simulates several phones as separate browser contexts that share one account, and checks what
 * the cloud backup carries between them. Each test makes a random account id and passes it to
 * every phone it opens, so the phones share a backup with each other but not with other tests.
 * State is planted before the app opens; after that, everything goes through the visible controls.
 * Since backups are sent with a delay, the tests wait for a label, a fixed time or a repeated
 * check before they look from the other phone.
 */
import { randomUUID } from "node:crypto";
import { type Browser, expect, type Page, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import type { StateFields } from "@/store/fields";
import { markPin } from "./markPin";
import { openWithState, plantedPin } from "./plantState";

const START = { latitude: 46.56, longitude: 7.89 };

function ridgeWalk() {
  // 60 points have 59 gaps of 50 m, so the walk is 2950 m long, which the list of trails shows as
  // 3.0 km. It lasts 59 × 45 s, a little over 44 minutes.
  const points = Array.from({ length: 60 }, (_, at) => ({
    ...destinationPoint(START.latitude, START.longitude, 90, at * 50),
    t: 1_700_000_000_000 + at * 45_000,
    accuracy: 5,
  }));
  const [startedAt, endedAt] = [points[0]!.t, points.at(-1)!.t];
  // The id must equal that of the planted "Ridge" pin, which the first test derives by putting the
  // name in lower case.
  return { pinId: "ridge", points, startedAt, endedAt, intervalM: 3 };
}

// Playwright closes only the contexts of its own fixtures.
test.afterEach(({ browser }) => Promise.all(browser.contexts().map((context) => context.close())));

/** Opens the app on a new phone, with one account to sign in with. */
async function phone(browser: Browser, name: string, state: Partial<StateFields>): Promise<Page> {
  // A context has its own storage, so a second phone starts without the pins and the sign-in of
  // the first.
  const context = await browser.newContext({
    geolocation: { ...START, accuracy: 5 },
    permissions: ["geolocation"],
  });
  const page = await context.newPage();
  // The name parameter is the account id. Two phones given the same one sign in as the same
  // person, although the shown name and address are equal in all tests.
  await context.route("**/cloud/people", (route) =>
    route.fulfill({ json: [{ sub: name, name: "Ann", email: "ann@example.org" }] }),
  );
  // The given state comes last, so a test can override the defaults.
  await openWithState(page, { unitSystem: "metric", trailsTab: true, ...state });
  return page;
}

async function openBackup(page: Page): Promise<void> {
  await page.getByRole("tab", { name: "Settings" }).click();
  await page.getByRole("button", { name: /^Cloud Backups/ }).click();
}

const backupSwitch = (page: Page) => page.getByRole("switch", { name: /^Back up to the cloud/ });

async function switchOnAsAnn(page: Page): Promise<void> {
  await openBackup(page);
  await backupSwitch(page).click();
  await page.getByRole("button", { name: "Ann, ann@example.org" }).click();
}

test("two phones with one account keep each other's pins, and a new phone can restore them", async ({
  browser,
}) => {
  const account = randomUUID();
  const first = await phone(browser, account, {
    pins: ["Hut", "Ridge", "Lake"].map((name) => plantedPin(name, { id: name.toLowerCase() })),
    trails: { ridge: ridgeWalk() },
  });
  // Not switchOnAsAnn, because the chooser is cancelled first here.
  await openBackup(first);
  await backupSwitch(first).click();
  await first.getByRole("button", { name: "Cancel" }).click();
  const said = first.getByRole("status").getByText("Back up to the cloud, on");
  // The dialog must be gone before the announcements are counted; otherwise the count could be
  // taken before the cancelling had any effect.
  await expect(first.getByRole("dialog")).toHaveCount(0);
  // At once: each announcement disappears after a while.
  expect(await said.count()).toBe(0);
  await backupSwitch(first).click();
  await first.getByRole("button", { name: "Ann, ann@example.org" }).click();
  await expect(said).toBeAttached();
  await expect(first.getByLabel("Last backed up, just now")).toBeVisible();
  await expect(backupSwitch(first)).toBeChecked();

  const second = await phone(browser, account, {});
  await switchOnAsAnn(second);
  await expect(second.getByText(/3 pins and 1 trails/)).toBeVisible();
  // Declining the restore still leaves the backup on. This phone therefore has no pins while the
  // backup has three, and its next backup must add to them instead of replacing them.
  await second.getByRole("button", { name: "Not now" }).click();
  await expect(backupSwitch(second)).toBeChecked();
  await second.getByRole("button", { name: "Back", exact: true }).click();
  await second.getByRole("tab", { name: "Locations" }).click();
  // Waits for the tab change, since both tabs have buttons with the same names.
  await expect(second.getByText("No pins yet")).toBeVisible();
  await markPin(second, "Car");
  // Longer than the debounce of the storage and of the backup.
  await second.waitForTimeout(4000);
  await second.reload();

  await openBackup(second);
  await second.getByRole("button", { name: "Restore from backup" }).click();
  // Three pins of the first phone and "Car" of this one. A count of 1 would mean that the second
  // phone had overwritten the backup.
  await expect(second.getByText(/4 pins and 1 trails/)).toBeVisible();
  await second.getByRole("button", { name: "Restore", exact: true }).click();
  await second.getByRole("button", { name: "OK" }).click();
  await second.getByRole("button", { name: "Back", exact: true }).click();
  await second.getByRole("tab", { name: "Locations" }).click();
  // "Ridge" is missing here because it is looked up through its trail below.
  for (const name of ["New, Car", "Hut", "Lake"]) {
    await expect(second.getByRole("button", { name: new RegExp(`^${name}, `) })).toBeVisible();
  }
  await second.getByRole("button", { name: "Trails" }).click();
  await second.getByRole("button", { name: /^Ridge, trail 3\.0 km/ }).click();
  await expect(second.getByRole("button", { name: "Navigate", exact: true })).toBeVisible();
});

test("deleting the backup on one phone shows it as off on another one", async ({ browser }) => {
  const account = randomUUID();
  const first = await phone(browser, account, { pins: [plantedPin("Hut")] });
  await switchOnAsAnn(first);
  await expect(first.getByLabel("Last backed up, just now")).toBeVisible();
  const second = await phone(browser, account, {});
  await switchOnAsAnn(second);
  await second.getByRole("button", { name: "Not now" }).click();
  await second.getByRole("button", { name: "Back", exact: true }).click();
  // Seen as on before the deletion, so that the "Off" at the end proves a change.
  await expect(second.getByRole("button", { name: "Cloud Backups, On" })).toBeVisible();

  await first.getByRole("button", { name: "Delete backup" }).click();
  await first.getByRole("button", { name: "Delete", exact: true }).click();
  await first.getByRole("button", { name: "Ann, ann@example.org" }).click();
  await expect(first.getByRole("heading", { name: "Backup deleted" })).toBeVisible();
  // The next backup is refused, which ends the sign-in.
  await second.getByRole("tab", { name: "Locations" }).click();
  await expect(second.getByText("No pins yet")).toBeVisible();
  // The new pin gives this phone something to back up. Without it, nothing here would make it
  // contact the cloud after the deletion.
  await markPin(second, "Car");
  await second.getByRole("tab", { name: "Settings" }).click();
  await expect(second.getByRole("button", { name: "Cloud Backups, Off" })).toBeVisible();
});

test("without a network the actions report an error, and new pins are backed up later", async ({
  browser,
}) => {
  const account = randomUUID();
  const first = await phone(browser, account, { pins: [plantedPin("Hut")] });
  await switchOnAsAnn(first);
  await expect(first.getByLabel("Last backed up, just now")).toBeVisible();

  // Affects only the context of the first phone; the second one, opened later, has a network
  // throughout.
  await first.context().setOffline(true);
  await first.getByRole("button", { name: "Restore from backup" }).click();
  await expect(first.getByRole("dialog", { name: "Couldn't read your backup" })).toBeVisible();
  await first.getByRole("button", { name: "OK" }).click();
  await first.getByRole("button", { name: "Delete backup" }).click();
  await first.getByRole("button", { name: "Delete", exact: true }).click();
  await expect(first.getByText("Couldn't delete your backup. Please try again.")).toBeVisible();
  // A failed deletion must not switch the backup off, or the user would believe that it was gone.
  await expect(backupSwitch(first)).toBeChecked();
  await first.getByRole("button", { name: "Back", exact: true }).click();
  await first.getByRole("tab", { name: "Locations" }).click();
  await expect(first.getByRole("button", { name: /^Hut, / })).toBeVisible();
  await markPin(first, "Car");
  // Longer than the debounce of the backup.
  await first.waitForTimeout(4000);
  // Nothing is pressed on the first phone from here on, so it has to send the waiting pin by
  // itself.
  await first.context().setOffline(false);

  // Leaving the screen during the sign-in counts as "Not now".
  const second = await phone(browser, account, {});
  // A gate for the request: the route below holds it until leave is called, which keeps the
  // sign-in unfinished for as long as the test needs.
  const { promise: left, resolve: leave } = Promise.withResolvers<void>();
  await second.route("**/users/*.json?*", async (route) => {
    await left;
    await route.continue();
  });
  await switchOnAsAnn(second);
  await expect(second.getByText("Signing in…")).toBeVisible();
  await second.getByRole("button", { name: "Back", exact: true }).click();
  // Makes sure that the screen is left before the request goes on. If the answer came earlier, the
  // screen would still be there to show its question.
  await expect(backupSwitch(second)).toBeHidden();
  leave();
  await second.getByRole("button", { name: "Cloud Backups, On" }).click();
  // The first phone may send its backup at any moment after it is online again, so the whole
  // question is repeated until the count is right. Early rounds can still find only "Hut".
  await expect(async () => {
    await second.getByRole("button", { name: "Restore from backup" }).click();
    const answer = second.getByText(/Found a backup with/);
    await expect(answer).toBeVisible();
    const text = await answer.textContent();
    // Closed before the count is checked: a failed check starts the next round, whose first click
    // needs the dialog out of the way.
    await second.getByRole("button", { name: "Not now" }).click();
    expect(text).toContain("2 pins");
  }).toPass({ timeout: 60_000 });
});
