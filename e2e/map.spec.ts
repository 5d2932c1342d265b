/*
 * Drives the map screen in a real browser and checks it mostly by where its markers end up on the
 * page. Each test first starts a Walker, which plays the user's position, and then opens the app
 * with planted pins. Next it goes to the map tab, or in the guidance test to a pin's navigation.
 * Marker boxes are measured in pixels before and after a drag, a press or a turn of the map. The
 * map loads and animates in its own time, so such measurements are usually polled and given a
 * tolerance.
 */
import { expect, type Locator, type Page, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import { layFinger } from "./finger";
import { lookAway } from "./lookAway";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

/**
 * The user's place in all tests but the one at the date line. Pins are laid out from it by bearing
 * and distance, so changes here move user and pins together.
 */
const HERE = { latitude: 46.56, longitude: 7.89 };

/** A button of the visible tab; the other tabs are inert. */
function button(page: Page, name: string | RegExp): Locator {
  // The selector keeps elements that have no inert ancestor. A string name matches any part of the
  // accessible name, regardless of case, so use an anchored pattern where one label contains
  // another.
  return page.getByRole("button", { name }).and(page.locator(":not([inert] *)"));
}

/**
 * Returns once a button that belongs to the map is visible. Callers can then press "Actions"
 * without hitting the one of the tab they came from.
 */
async function openMap(page: Page) {
  await page.getByRole("tab", { name: "Map page" }).click();
  // The tab before has "Actions", too.
  await expect(button(page, "Follow my position")).toBeVisible();
}

/**
 * Positive values move right and down, and the map's content goes along: dx = -90 shifts the
 * markers 90 pixels to the left. The eight steps send moves in between, as a real drag does. Pass
 * fromY if something else lies at the default height.
 */
async function dragMap(page: Page, dx: number, dy: number, fromY = 330) {
  await page.mouse.move(195, fromY);
  await page.mouse.down();
  await page.mouse.move(195 + dx, fromY + dy, { steps: 8 });
  // Without the pause the map would keep moving after the release.
  await page.waitForTimeout(200);
  await page.mouse.up();
}

test("a pin on the map opens its sheet, and the recenter button returns to the user", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE });
  // Bearing 45 and distance 60 put the pin northeast of the user, clear of the user's own marker.
  const pin = destinationPoint(HERE.latitude, HERE.longitude, 45, 60);
  await openWithState(page, { pins: [plantedPin("Spring", pin)] });
  await openMap(page);
  await button(page, "Spring").click();
  const sheet = page.getByRole("dialog", { name: "Spring options" });
  await sheet.getByRole("button", { name: "Cancel" }).click();
  await expect(sheet).toBeHidden();
  // Measured before the map is moved, this box serves twice: as the target of the finger and as
  // the position to which the recenter button must bring the pin back.
  const before = await button(page, "Spring").boundingBox();
  const { x, y, width, height } = before!;
  const finger = await layFinger(page, x + width / 2, y + height / 2);
  // Longer than the map's long press.
  await page.waitForTimeout(700);
  await finger.lift();
  await expect(sheet).toBeVisible();
  await sheet.getByRole("button", { name: "Cancel" }).click();
  await expect(sheet).toBeHidden();

  const recenter = button(page, "Re-center");
  await dragMap(page, -90, 120);
  await recenter.click();
  await expect(recenter).toBeHidden();
  // The map glides back, so the position is polled until the pin is within 3 pixels of its old
  // left edge.
  await expect
    .poll(async () => Math.abs((await button(page, "Spring").boundingBox())!.x - before!.x))
    .toBeLessThan(3);
});

test("a map that has loaded behind another screen shows the surroundings", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  const pin = destinationPoint(HERE.latitude, HERE.longitude, 45, 60);
  const far = destinationPoint(HERE.latitude, HERE.longitude, 0, 200);
  await openWithState(page, {
    pins: [plantedPin("Spring", pin), plantedPin("Tent", HERE), plantedPin("Gate", far)],
  });
  // The promise's executor runs at once and replaces this empty function, so load() later resolves
  // isAllowed. Until then the route handler holds back the request for the map's code.
  let load = () => {};
  const isAllowed = new Promise<void>((resolve) => (load = resolve));
  await page.route(/EngineView/, (route) => isAllowed.then(() => route.continue()));
  await openMap(page);
  await button(page, "Actions").click();
  await button(page, "Search for places").click();
  // The hidden tab proves that the search screen is open before the map may load. Without this
  // check the map could load uncovered, and the test would prove nothing.
  await expect(page.getByRole("tab", { name: "Map page" })).toBeHidden();
  load();
  await expect(page.locator("canvas").filter({ visible: true })).toBeVisible();
  await button(page, "Back").click();
  const left = async (name: string) => (await button(page, name).boundingBox())!.x;
  // Spring lies 60 metres northeast of Tent, so about 42 metres east of it. More than 30 pixels
  // between them means that the map is zoomed in on the surroundings; on a map of a whole country
  // they would coincide.
  await expect.poll(async () => (await left("Spring")) - (await left("Tent"))).toBeGreaterThan(30);

  // Covered by another screen, the map keeps its markers.
  const gate = await button(page, "Gate").elementHandle();
  await button(page, "Actions").click();
  await button(page, "Search for places").click();
  await expect(page.getByRole("tab", { name: "Map page" })).toBeHidden();
  await button(page, "Back").click();
  await expect(button(page, "Gate")).toBeVisible();
  // The handle refers to one particular DOM node. A marker that was removed and created again
  // would satisfy the locator above, but this node would then be disconnected.
  expect(await gate!.evaluate((marker) => marker.isConnected)).toBe(true);
});

test("where markers overlap, a press opens the pin that one sees there", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  // Both pins lie due east, 60 and 76 metres away. The 16 metres between them are little enough
  // for the markers to overlap.
  const [near, far] = [60, 76].map((m) => destinationPoint(HERE.latitude, HERE.longitude, 90, m));
  await openWithState(page, {
    pins: [plantedPin("Spring", near), plantedPin("Old oak tree", far)],
  });
  await openMap(page);
  const cancel = page.getByRole("button", { name: "Cancel" });
  // Aims at the visible label instead of the button's middle, because the label is what one sees
  // and presses.
  await page.locator(".maplibregl-marker").getByText("Old oak tree").click();
  await expect(page.getByRole("dialog", { name: "Old oak tree options" })).toBeVisible();
  await cancel.click();
  await expect(cancel).toBeHidden();
  // The touch target of the other pin covers it.
  await button(page, "Spring").click({ force: true });
  await expect(page.getByRole("dialog", { name: "Spring options" })).toBeVisible();
  await cancel.click();
  await expect(cancel).toBeHidden();

  const { x, y, width, height } = (await button(page, "Old oak tree").boundingBox())!;
  // Twelve pixels beyond the right edge the finger is off the pin's touch target. Holding it there
  // must therefore mark a new place instead of opening the pin, and the form appears while the
  // finger is still down.
  const finger = await layFinger(page, x + width + 12, y + height / 2);
  await expect(page.getByRole("textbox", { name: "Location name" })).toBeVisible();
  await finger.lift();
});

test("a hundred pins in view are buttons, each with its name", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  // The pins form a spiral around the user: pin 0 is 20 metres to the north, pin 1 is 20.5 metres
  // away at 30 degrees, and pin 99 is 69.5 metres away at 2970 degrees, which is east after eight
  // full turns.
  const pins = Array.from({ length: 100 }, (_, i) =>
    plantedPin(`Pin ${i}`, destinationPoint(HERE.latitude, HERE.longitude, i * 30, 20 + i / 2)),
  );
  await openWithState(page, { pins });
  await openMap(page);
  await expect(button(page, /^Pin /)).toHaveCount(100);
  // The buttons are counted by their accessible names above, and here the written labels are
  // counted inside the markers, so that neither can go missing unnoticed.
  const markers = page.locator(".maplibregl-marker");
  await expect(markers.getByText(/^Pin \d+$/)).toHaveCount(100);
});

test("the user's marker is drawn above a pin, which can still be pressed", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  await openWithState(page, { pins: [plantedPin("Tent", HERE)] });
  await openMap(page);
  const tent = button(page, "Tent");
  await expect(tent).toBeVisible();
  const isUserAbove = () =>
    page.evaluate(() => {
      // Turns each marker into a pair: whether it contains a button, which tells a pin from the
      // user's marker, and its z-index.
      const levels = [...document.querySelectorAll<HTMLElement>(".maplibregl-marker")].map(
        (marker) => [marker.querySelector("[role=button]") !== null, Number(marker.style.zIndex)],
      );
      // While one of the two markers is missing, its level is undefined and becomes NaN.
      // Comparisons with NaN are false, so the poll goes on until both are there.
      const level = (isPin: boolean) => levels.find(([pin]) => pin === isPin)?.[1];
      return Number(level(false)) > Number(level(true));
    });
  await expect.poll(isUserAbove).toBe(true);
  // An ordinary click fails if another element would receive it. It thus also checks that the
  // user's marker, though drawn above, lets the press through.
  await tent.click();
  await expect(page.getByRole("dialog", { name: "Tent options" })).toBeVisible();
});

test("a map that has lost the GPU comes back where it was", async ({ page }) => {
  const walker = await Walker.start(page, { at: HERE, accuracyM: 30 });
  const pin = destinationPoint(HERE.latitude, HERE.longitude, 45, 60);
  await openWithState(page, { pins: [plantedPin("Spring", pin)] });
  await openMap(page);
  await expect(async () => {
    // A map that is still loading doesn't move.
    await dragMap(page, -60, 80);
    await expect(button(page, "Re-center")).toBeVisible({ timeout: 1000 });
  }).toPass();
  const canvas = page.locator("canvas").filter({ visible: true });
  // Asking the canvas for its context again returns the one the map draws with. The handle keeps
  // the old canvas and the extension object in the page, as the same object must restore the
  // context later.
  const lost = await canvas.evaluateHandle((node: HTMLCanvasElement) => {
    const gpu = node.getContext("webgl2")!.getExtension("WEBGL_lose_context")!;
    gpu.loseContext();
    return { node, gpu };
  });
  const before = (await button(page, "Spring").boundingBox())!;
  // The circle around the user changes meanwhile.
  walker.findSignal(60);
  await walker.wait(3000);
  await lost.evaluate(({ gpu }) => gpu.restoreContext());
  // The old canvas has to leave the document first. Otherwise the next check could find it and
  // pass before the map has been built anew.
  await expect.poll(() => lost.evaluate(({ node }) => node.isConnected)).toBe(false);
  await expect(canvas).toBeVisible();
  // No tolerance here: the new map must have exactly the old centre and zoom, not those of a fresh
  // start, which would show the user in the middle again.
  expect(await button(page, "Spring").boundingBox()).toEqual(before);
  await expect(page.getByText("Map not available offline")).toBeHidden();
});

test("the crosshair and a long press each mark a place on the map", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  await openWithState(page, {});
  await openMap(page);
  await button(page, "Actions").click();
  await button(page, "Mark on map").click();
  const confirm = button(page, /^Mark this location/);
  await expect(async () => {
    // A map that is still loading doesn't move.
    await dragMap(page, 0, -120);
    await expect(page.getByText(/from your position/)).toBeVisible({ timeout: 1000 });
  }).toPass();
  await confirm.click();
  const name = page.getByRole("textbox", { name: "Location name" });
  await name.fill("Ford");
  const save = page.getByRole("button", { name: "Save Location" });
  await save.click();
  await expect(button(page, "Ford")).toBeVisible();
  await expect(save).toBeHidden();

  // Raw touch events go through the browser's debugging protocol, which needs Chromium. Touch
  // start and end are separate, so the form can be awaited while the finger is down.
  const finger = await page.context().newCDPSession(page);
  await finger.send("Input.dispatchTouchEvent", {
    type: "touchStart",
    touchPoints: [{ x: 120, y: 300 }],
  });
  await expect(name).toBeVisible();
  await finger.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
  await name.fill("Cairn");
  await save.click();
  const cairn = (await button(page, "Cairn").boundingBox())!;
  // The distance between the marker's middle and the touched point: 3 pixels to the side and 2
  // down give 3.6, which still passes.
  expect(
    Math.hypot(cairn.x + cairn.width / 2 - 120, cairn.y + cairn.height / 2 - 300),
  ).toBeLessThan(4);

  // A map that followed the user stays where it was dragged.
  await button(page, "Follow my position").click();
  await dragMap(page, 0, -120);
  await expect(button(page, "Re-center")).toBeVisible();
  await button(page, "Actions").click();
  await button(page, "Mark on map").click();
  // Longer than any of the map's animations.
  await page.waitForTimeout(1000);
  await expect(page.getByText(/from your position/)).toBeVisible();
});

// The second value is the accuracy in metres, and null stands for no signal at all. The walker
// then starts with 5 and loses the signal before the app opens.
for (const [name, accuracyM] of [
  ["at the user's own rough position", 900],
  ["before the first position", null],
] as const) {
  test(`a mark ${name} is measured`, async ({ page }) => {
    const walker = await Walker.start(page, { at: HERE, accuracyM: accuracyM ?? 5 });
    if (accuracyM === null) await walker.loseSignal();
    await openWithState(page, {});
    await openMap(page);
    await button(page, "Actions").click();
    await button(page, "Mark on map").click();
    await button(page, /^Mark this location/).click();
    await expect(page.getByText("Paste coordinates")).toBeVisible();
    await page.getByRole("textbox", { name: "Location name" }).fill("Ford");
    // A good position arrives while the form is open, so both cases can be saved as measured.
    walker.findSignal(5);
    await page.getByRole("button", { name: "Save Location" }).click();
    await expect(button(page, "Ford")).toBeVisible();
  });
}

test("a trail is drawn point by point and saved with its pin", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  // Under the pointer that drags the map.
  const pin = destinationPoint(HERE.latitude, HERE.longitude, 0, 100);
  await openWithState(page, { pins: [plantedPin("Boat", pin)] });
  await openMap(page);
  await button(page, "Actions").click();
  await button(page, "Build a trail").click();
  await button(page, "Begin trail").click();
  // The start alone is no trail yet, so saving must wait for a second point.
  await expect(button(page, /^Save trail/)).toBeDisabled();
  for (const [dx, dy] of [
    [-80, 0],
    [0, -80],
  ] as const) {
    await dragMap(page, dx, dy);
    // Three quick presses add one point.
    await button(page, /^Add point/).evaluate((add: HTMLElement) => {
      for (let press = 0; press < 3; press++) add.click();
    });
  }
  await expect(button(page, /^Trail length [1-9]/)).toBeVisible();
  // The trail is kept when the browser's Back button leaves the tab.
  await page.goBack();
  await expect(button(page, /^Trail length/)).toBeHidden();
  await page.getByRole("tab", { name: "Map page" }).click();
  await expect(button(page, "Save trail, 3 points")).toBeVisible();
  // So it is when the browser ends the page.
  await page.reload();
  await button(page, "Save trail, 3 points").click();
  await expect(button(page, "Save Trail")).toBeVisible();
  // The reload follows while the sheet is open, so the app first gets its chance to store that
  // state.
  await lookAway(page);
  await page.reload();
  // Cancelling the sheet restores the drawn trail.
  await page.getByRole("dialog").getByRole("button", { name: "Cancel" }).click();
  await button(page, "Save trail, 3 points").click();
  await page.getByRole("button", { name: "Save Trail" }).click();
  await expect(button(page, "Actions")).toBeVisible();
  await page.getByRole("tab", { name: "Locations page" }).click();
  await button(page, /^New, New Trail/).click();
  await button(page, "Navigate").click();
  await expect(button(page, "Navigate to trail end")).toBeVisible();
});

test("the map follows the user, and turns back to north", async ({ page }) => {
  const walker = await Walker.start(page, { at: HERE, headingDeg: 90 });
  const ahead = destinationPoint(HERE.latitude, HERE.longitude, 90, 30);
  await openWithState(page, { pins: [plantedPin("Gate", ahead)] });
  await openMap(page);
  await button(page, "Follow my position").click();
  // The direction of travel is up, and the gate comes closer.
  const gate = async () => (await button(page, "Gate").boundingBox())!;
  // With the map turned east, the gate straight ahead stands near the middle: its left edge must
  // lie between 155 and 205.
  await expect.poll(async () => Math.abs((await gate()).x - 180)).toBeLessThan(25);
  const { y } = await gate();
  // Only halfway, so that the gate is still ahead when a slow machine turns the map.
  const halfway = destinationPoint(HERE.latitude, HERE.longitude, 90, 15);
  // The walk isn't awaited, because the poll has to watch the gate move down the screen while the
  // user walks.
  void walker.walkTo(halfway, { speedMps: 3 });
  await expect.poll(async () => (await gate()).y).toBeGreaterThan(y + 30);

  await button(page, /^North up$/).click();
  // With north up again, the gate in the east moves from above the user to the right.
  await expect.poll(async () => (await gate()).x).toBeGreaterThan(200);
  await expect(button(page, /^North up$/)).toBeHidden();

  // The overview is centred on the current position.
  await button(page, "Show the whole way").click();
  const middle = page.viewportSize()!.height / 2;
  // User and gate have the same latitude, so on a map with north up they are at the same height.
  // The gate's middle then tells whether the user is in the middle of the page.
  const offMiddle = ({ y: top, height }: { y: number; height: number }) =>
    Math.abs(top + height / 2 - middle);
  await expect.poll(async () => offMiddle(await gate())).toBeLessThan(15);
});

test("guidance switches between arrow and map", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  const pin = destinationPoint(HERE.latitude, HERE.longitude, 0, 200);
  // The notice that comes with a first navigation would cover the page, so it counts as seen. The
  // poor signal is forced, because the walker's own would not bring up the message.
  await openWithState(page, {
    pins: [plantedPin("Hut", pin)],
    hasSeenMagnetNotice: true,
    devForcePoorGps: true,
    showEta: true,
  });
  await button(page, /^Hut/).click();
  await button(page, "Navigate").click();
  await expect(page.getByRole("heading", { name: "Finding Hut" })).toBeVisible();
  const weakSignal = page.getByText(/^Weak GPS signal/);
  await expect(weakSignal).toBeVisible();
  await button(page, "Map").click();
  await expect(button(page, "Show the whole way")).toBeVisible();
  // The map shows the accuracy circle instead.
  await expect(weakSignal).toBeHidden();
  await expect(page.getByRole("heading", { name: "Finding Hut" })).toBeHidden();

  // Whichever marker comes first will do, since only its movement is compared.
  const top = async () => (await page.locator(".maplibregl-marker").first().boundingBox())!.y;
  const before = await top();
  const speed = await page.getByRole("img", { name: /^Current speed/ }).boundingBox();
  // The drag starts 20 pixels below the upper edge of the speed display, where the map must still
  // follow the pointer.
  await dragMap(page, 0, 60, speed!.y + 20);
  expect(await top()).toBeGreaterThan(before + 50);
  await button(page, "Show the whole way").click();
  await expect.poll(async () => Math.abs((await top()) - before)).toBeLessThan(3);

  await button(page, "Arrow").click();
  await expect(page.getByRole("heading", { name: "Finding Hut" })).toBeVisible();
});

test("places on both sides of the date line are shown together", async ({ page }) => {
  // Taveuni is 0.03 degrees west of the user and Rabi 0.14 degrees east, as -179.9 is the same as
  // 180.1. Taken as plain numbers, the pins would be almost 360 degrees apart.
  await Walker.start(page, { at: { latitude: -16.8, longitude: 179.96 } });
  await openWithState(page, {
    pins: [
      plantedPin("Taveuni", { latitude: -16.78, longitude: 179.93 }),
      plantedPin("Rabi", { latitude: -16.85, longitude: -179.9 }),
    ],
  });
  await openMap(page);
  const fitAll = button(page, "Fit all");
  await fitAll.click();
  await expect(fitAll).toBeHidden();
  await expect(button(page, "Taveuni")).toBeInViewport();
  await expect(button(page, "Rabi")).toBeInViewport();
});
