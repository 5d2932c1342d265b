/*
 * Runs the app in a page as one member of a rally, while the other member acts through a
 * RallyPerson helper and reads back what the page has shared. Each test places the walker, plants
 * the active rally in the stored state, signs the page in as that person and loads the app. It
 * then polls until the other member sees the position, so that sharing is known to work before
 * anything is changed. From there the tests check the pace of sharing and how it ends: by request,
 * by the host or by leaving.
 */
import { expect, test } from "@playwright/test";
import { setVisibility } from "./lookAway";
import { openWithState } from "./plantState";
import { RallyPerson } from "./rallyPeople";
import { Walker } from "./walker";

const HERE = { latitude: 46.56, longitude: 7.89 };
const TEN_MINUTES_MS = 600_000;

test("the position is shared every ten seconds while another member asks for it, also in the background", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE });
  const ann = await RallyPerson.start("Ann");
  const bob = await ann.addMember("Bob");
  await openWithState(page, { activeRally: ann.rally });
  await ann.signInOn(page);
  await page.goto("/");
  await expect.poll(() => bob.positionOf(ann)).toMatchObject({ lat: HERE.latitude });

  /** Resolves with the time of the next position that Ann shares. */
  async function next(after = Date.now()): Promise<number> {
    // The condition stores the time that it compares, so the value that ends the poll is also the
    // one returned.
    let at = 0;
    const isNew = async () => (at = (await bob.positionOf(ann))!.updatedAt) > after;
    await expect.poll(isNew, { timeout: 20_000, intervals: [500] }).toBe(true);
    return at;
  }
  // The first positions come from several sources at the same time.
  await page.waitForTimeout(3000);
  await bob.requestUpdates(ann, TEN_MINUTES_MS);
  await next();
  await page.waitForTimeout(3000);
  const second = await next();
  // Using the second time as the threshold measures from one update to the following one, however
  // late the polls notice them. Ten seconds would give about 10,000, so 7000 leaves room for
  // delays.
  expect((await next(second)) - second).toBeGreaterThan(7000);

  await setVisibility(page, "hidden");
  // The inner call may catch an update that was already on its way when the page was hidden. The
  // outer one needs another after it.
  await next(await next());

  await setVisibility(page, "visible");
  await page.waitForTimeout(2000);
  await bob.requestUpdates(ann, null);
  await page.waitForTimeout(2000);
  const last = (await bob.positionOf(ann))!.updatedAt;
  // Longer than the ten-second interval, so a phone that still shared would have changed the time.
  await page.waitForTimeout(14_000);
  expect((await bob.positionOf(ann))!.updatedAt).toBe(last);
});

test("when the host ends the rally early, the members' phones stop sharing and remove their positions", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE });
  const ann = await RallyPerson.start("Ann");
  const bob = await ann.addMember("Bob");
  await openWithState(page, { activeRally: bob.rally });
  await bob.signInOn(page);
  await page.goto("/");
  await expect.poll(() => ann.positionOf(bob)).toMatchObject({ lat: HERE.latitude });

  // Listening starts before the rally ends, or a quick DELETE could be missed.
  const [removal] = await Promise.all([
    page.waitForResponse((response) => {
      const request = response.request();
      return request.method() === "DELETE" && request.url().includes("/positions/");
    }),
    ann.endIn(4000),
  ]);
  expect(removal.ok()).toBe(true);
  await expect(page.getByText("No pins yet")).toBeVisible();
  // The system may have ended the app before the user sees the notice.
  await page.reload();
  await page.getByRole("button", { name: "That rally has ended." }).click();
  await expect(page.getByRole("button", { name: "That rally has ended." })).toBeHidden();
});

test("leaving is final, also without a network or from another device", async ({
  page,
  context,
}) => {
  await Walker.start(page, { at: HERE });
  const ann = await RallyPerson.start("Ann");
  const bob = await ann.addMember("Bob");
  await openWithState(page, { activeRally: bob.rally, hasDismissedRallyIntro: true });
  await bob.signInOn(page);
  await page.goto("/");
  await expect.poll(() => ann.positionOf(bob)).not.toBeNull();
  await page.getByRole("button", { name: "Manage", exact: true }).last().click();
  await context.route("**/rallies/**", (route) => route.abort());
  await page.getByRole("button", { name: "Leave Rally" }).click();
  await expect(page.getByText("No pins yet")).toBeVisible();
  // The request to leave was aborted, so the others still see Bob although his own page has left.
  // The removal has to follow after the reload.
  expect(await ann.positionOf(bob)).not.toBeNull();
  await context.unroute("**/rallies/**");
  await page.reload();
  await expect.poll(() => ann.positionOf(bob)).toBeNull();

  // Plants the rally that Bob has left, like a device that still believes he is a member.
  await openWithState(page, { activeRally: bob.rally });
  await expect(page.getByText("No pins yet")).toBeVisible();
  expect(await ann.positionOf(bob)).toBeNull();
});
