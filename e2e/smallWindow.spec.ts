/*
 * Checks that the screens stay usable in small, low, narrow or zoomed windows: controls can be
 * hit, texts fit and nothing covers what matters. The tests plant a state, open a screen and
 * mostly compare bounding boxes, which are in CSS pixels from the window's top left corner. Where
 * a Walker supplies the position, it starts before the page is opened. The window has 360 by 640
 * px unless a group or a test sets another size. Layouts that settle late are measured repeatedly
 * with expect.poll or toPass, as a single reading could catch them halfway.
 */
import { expect, type Page, test } from "@playwright/test";
import { needDeveloperTools } from "./developerTools";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const HERE = { latitude: 46.56, longitude: 7.89 };
const FILE = `<gpx><wpt lat="46.6" lon="7.9"><name>Gate</name></wpt></gpx>`;

test.use({ viewport: { width: 360, height: 640 } });

/** Names of the controls that a finger misses 21 px beside their centre. */
const smallTargets = (page: Page) =>
  page.evaluate(() => {
    // Finds only elements that carry one of these roles as an attribute. A switch, for example,
    // isn't among them, so the test below tries one by hand.
    const controls = document.querySelectorAll("[role=button], [role=tab], [role=checkbox]");
    return [...controls].flatMap((control) => {
      const { x, y, width, height } = control.getBoundingClientRect();
      // Asks which element is uppermost at a distance from the control's centre. Anything inside
      // the control counts as a hit. A point outside the window yields null, which counts as a
      // miss.
      const isHit = (dx: number, dy: number) =>
        control.contains(document.elementFromPoint(x + width / 2 + dx, y + height / 2 + dy));
      const around = [isHit(-21, 0), isHit(21, 0), isHit(0, -21), isHit(0, 21)];
      const name = control.getAttribute("aria-label") ?? control.textContent;
      // A control whose own centre is covered or out of the window is left out, as a finger can't
      // aim at it there. One drawn 30 px wide ends 15 px from its centre, so it is reported unless
      // its touch area reaches 21 px.
      return isHit(0, 0) && around.includes(false) ? [name] : [];
    });
  });

test("a finger hits each control, however small it is drawn", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, { pins: [plantedPin("Tent")], showCoordinates: true });
  const copy = page.getByRole("button", { name: "Copy coordinates" });
  await page.getByRole("tab", { name: "Compass" }).click();
  await expect(copy).toBeVisible();
  // The dial is scaled down, but not its captions.
  expect((await page.getByText("TURN LEFT").boundingBox())!.height).toBeGreaterThan(13);
  // Comparing with an empty list, rather than counting, makes a failure show the names of the
  // controls that are too small.
  await expect.poll(() => smallTargets(page)).toEqual([]);

  await page.getByRole("tab", { name: "Map" }).click();
  await expect(page.getByRole("button", { name: "Follow my position" })).toBeVisible();
  await expect.poll(() => smallTargets(page)).toEqual([]);

  await page.getByRole("tab", { name: "Locations" }).click();
  // The tab before has "Actions", too.
  await expect(page.getByRole("button", { name: /^Tent, / })).toBeVisible();
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Mark location" }).click();
  // Its touch target reaches above the sheet's content.
  const temporary = page.getByRole("switch", { name: "Temporary" });
  await temporary.click();
  // The click before turned the switch on. This one lands 5 px above its box and has to turn it
  // off again, which the next check proves.
  await temporary.click({ position: { x: 26, y: -5 } });
  await expect(temporary).not.toBeChecked();

  await page.goto("/import-gpx");
  // The wait starts before the click, otherwise the event could pass unnoticed.
  const chooser = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: /^Choose/ }).click();
  await (await chooser).setFiles({ name: "Hut.gpx", mimeType: "", buffer: Buffer.from(FILE) });
  await expect(page.getByRole("button", { name: "Select none" })).toBeVisible();
  await expect.poll(() => smallTargets(page)).toEqual([]);
});

test("the arrival readout shrinks where a long name and directions leave little height", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE, accuracyM: 5 });
  // The pin is 0.01° north of the user, about 1.1 km. The trail starts at the pin, and its second
  // point is 0.001° or about 111 m nearer to the user.
  const [latitude, longitude] = [HERE.latitude + 0.01, HERE.longitude];
  // The trail runs towards the user, so that the directions have two steps.
  const points = [0, 0.001].map((deg) => ({
    latitude: latitude - deg,
    longitude,
    t: deg,
    accuracy: 5,
  }));
  // The readout, the directions, the strip and the long name all compete for the height. The trail
  // is filed under the pin's id, which the address below names as well.
  await openWithState(page, {
    showEta: true,
    showNavDirections: true,
    showHeadingStripPin: true,
    hasSeenMagnetNotice: true,
    pins: [plantedPin("The old hut behind the northern ridge", { id: "hut", latitude, longitude })],
    trails: { hut: { pinId: "hut", points, startedAt: 0, endedAt: 1, intervalM: 3 } },
  });
  await page.goto("/navigate?pinId=hut");
  const speed = page.getByRole("img", { name: /^Current speed/ });
  const distance = page.getByRole("button", { name: /o'clock$/ });
  await expect(distance).toBeVisible();
  // The lower edge of the speed may touch the upper edge of the distance, but not pass it. Both
  // boxes are read anew at each try, since both can move while the readout shrinks.
  await expect(async () => {
    const { y, height } = (await speed.boundingBox())!;
    expect(y + height).toBeLessThanOrEqual((await distance.boundingBox())!.y);
  }).toPass({ timeout: 10_000 });
  // The number of a step stays on one line.
  expect((await page.getByText("1.", { exact: true }).boundingBox())!.height).toBeLessThan(25);
});

test("half of a split screen has room for the arrow between name and distance", async ({
  page,
}) => {
  // The height is what makes this window hard: the name, the arrow and the distance share 395 px.
  await page.setViewportSize({ width: 360, height: 395 });
  await Walker.start(page, { at: HERE });
  const pins = [plantedPin("Tent", { latitude: 46.57 })];
  await openWithState(page, { hasSeenMagnetNotice: true, pins });
  await page.goto("/navigate?pinId=Tent");
  // Read once, while the distance is read repeatedly. The gap runs from the name's lower edge to
  // the distance's upper edge: with a name at 60 that is 30 px high, the distance must lie below
  // 190.
  const name = (await page.getByRole("heading", { name: /Tent$/ }).boundingBox())!;
  const distance = page.getByRole("button", { name: /o'clock$/ });
  await expect
    .poll(async () => (await distance.boundingBox())!.y - name.y - name.height)
    .toBeGreaterThan(100);
});

test("the buttons that draw a trail don't cover the crosshair", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  await openWithState(page, { lastTab: "map", languageOverride: "fr" });
  // The order matters, as each press brings up the button that the next one needs. "Actions" is
  // the same word in French.
  for (const name of ["Actions", "Tracer un sentier", "Commencer le sentier"])
    await page.getByRole("button", { name }).click();
  const uppermost = page.getByRole("button", { name: "Retirer un point" });
  const save = page.getByText("Enregistrer le sentier");
  // The crosshair is taken to be in the middle of the window, at 320. The highest of the buttons
  // has to begin more than 10 px below that.
  expect((await uppermost.boundingBox())!.y).toBeGreaterThan(640 / 2 + 10);
  // The label's height in the low window is the measure for the taller one, where fewer lines must
  // make it lower.
  const { height } = (await save.boundingBox())!;
  await page.setViewportSize({ width: 360, height: 780 });
  // With a row of its own, the label fits on one line.
  await expect(async () =>
    expect((await save.boundingBox())!.height).toBeLessThan(height),
  ).toPass();
  // The same rule with the new height: the button has to begin below 390 + 10 = 400.
  expect((await uppermost.boundingBox())!.y).toBeGreaterThan(780 / 2 + 10);

  // In wide windows they stand beside the trail.
  const add = page.getByRole("button", { name: /^Ajouter un point/ });
  for (const [width, height] of [
    [640, 500],
    [1280, 800],
  ] as const) {
    await page.setViewportSize({ width, height });
    await expect(async () => {
      const { x, width: addWidth } = (await add.boundingBox())!;
      // The button has to end 20 px before the middle, and never beyond 440. For a width of 640
      // the limit is min(300, 440) = 300, and for 1280 it is min(620, 440) = 440.
      expect(x + addWidth).toBeLessThan(Math.min(width / 2 - 20, 440));
    }).toPass({ timeout: 10_000 });
  }
});

test("a nearly square window has no columns, which would be too narrow", async ({ page }) => {
  // The window is 14 px wider than high, so it counts as landscape. A layout that went by the
  // orientation alone would use columns here.
  await page.setViewportSize({ width: 374, height: 360 });
  await Walker.start(page, { at: HERE });
  await openWithState(page, {});
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Mark location" }).click();
  // More than 200 of 374 px is over half of the window, which a field in one of two equal columns
  // couldn't have.
  expect((await page.getByLabel("Location name").boundingBox())!.width).toBeGreaterThan(200);
});

test("on the first start, a notice doesn't cover the text that says how to begin", async ({
  page,
}) => {
  await openWithState(page, {});
  const text = page.getByText(/^Tap the button below/);
  // The text has to end above the button that collapses the notice, which stands for the notice
  // here.
  const notice = page.getByRole("button", { name: "Collapse notice" });
  await expect(notice).toBeVisible();
  await expect(async () => {
    const { y, height } = (await text.boundingBox())!;
    expect(y + height).toBeLessThan((await notice.boundingBox())!.y);
  }).toPass({ timeout: 10_000 });
});

test("the welcome can be read and skipped in a low window", async ({ page }) => {
  await page.setViewportSize({ width: 568, height: 200 });
  // No state is planted, so that the app begins with its welcome.
  await page.goto("/");
  await page.getByRole("button", { name: "Next" }).click();
  await page.getByRole("button", { name: "Skip" }).click();
  await expect(page.getByRole("tab", { name: "Locations" })).toBeVisible();
});

test("a rally's code and the button that joins it share a line", async ({ page }) => {
  await openWithState(page, { hasDismissedRallyIntro: true });
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Start or join a rally" }).click();
  const field = page.getByRole("textbox", { name: "Enter rally code" });
  // Without exact, "Join" would also match longer names that contain it, such as "Start or join a
  // rally". The difference of the two upper edges must be 0 below.
  const join = page.getByRole("button", { name: "Join", exact: true });
  await expect
    .poll(async () => (await join.boundingBox())!.y - (await field.boundingBox())!.y)
    .toBe(0);
});

test("a long label leaves the buttons beside it on the screen", async ({ page }) => {
  // Otherwise the label's width overshoots at first.
  await page.emulateMedia({ reducedMotion: "reduce" });
  // Replaces the page's timers before the app is loaded, so that the test can later decide when
  // the label's two seconds pass.
  await page.clock.install();
  const pins = [plantedPin("A"), plantedPin("B")];
  await openWithState(page, { pins, pinSortMode: "name", languageOverride: "ru" });
  const byName = page.getByRole("button", { name: "Сортировать по названию" });
  await expect(byName).toBeVisible();
  // The label disappears after two seconds.
  await page.clock.pauseAt(Date.now() + 10_000);
  await byName.click();
  // Lets half of the label's two seconds pass. It is out by then, but not yet gone.
  await page.clock.runFor(1000);
  const sort = page.getByRole("button", { name: "Сортировать по дате добавления" });
  // The button is this wide only with its label, so the position below is measured while the label
  // takes its room.
  await expect.poll(async () => (await sort.boundingBox())!.width).toBeGreaterThan(200);
  const groups = page.getByRole("switch", { name: "Группы меток" });
  // A negative x would mean that the long label has pushed this button out over the left edge.
  expect((await groups.boundingBox())!.x).toBeGreaterThanOrEqual(0);
});

test.describe("with large texts", () => {
  // Only mobile browsers scale texts alone.
  test.use({ isMobile: true });

  test("weather cards and buttons cut none, and those of the dial keep their size", async ({
    page,
  }) => {
    await Walker.start(page, { at: HERE, headingDeg: 0 });
    await openWithState(page, { showWeather: true, weatherSlot2: "wind", lastTab: "compass" });
    const caption = page.getByText("TURN LEFT");
    // The caption's width before the texts grow, to be compared after the weather has been closed.
    const { width } = (await caption.boundingBox())!;
    // Enlarges texts as a phone's setting would. It is marked as important so that it wins over a
    // rule of the page itself.
    await page.addStyleTag({ content: "html { text-size-adjust: 150% !important }" });
    await page.getByRole("button", { name: /^Weather for your location/ }).click();
    // Content that is larger than its box, in height or in width, is cut off or spills over. Equal
    // sizes mean that all of it fits.
    const isCut = (element: Element) =>
      element.scrollHeight > element.clientHeight || element.scrollWidth > element.clientWidth;
    const wind = page.getByRole("img", { name: /^Wind & Gusts/ });
    await expect(wind).toBeVisible();
    expect(await wind.evaluate(isCut)).toBe(false);
    await page.keyboard.press("Escape");
    // With 0 digits, toBeCloseTo allows a difference of less than half a pixel, so a caption that
    // had grown by 50 % would fail.
    expect((await caption.boundingBox())!.width).toBeCloseTo(width, 0);

    await page.getByRole("tab", { name: "Map" }).click();
    await expect(page.getByRole("button", { name: "Follow my position" })).toBeVisible();
    for (const name of ["Actions", "Build a trail", "Begin trail"])
      await page.getByRole("button", { name }).click();
    expect(await page.getByText("Remove point").evaluate(isCut)).toBe(false);
  });
});

test.describe("on a page at 200 % zoom", () => {
  // Zoom divides the CSS pixels: a window of 412 by 914 px has only 206 by 457 of them at 200 %.
  test.use({ viewport: { width: 206, height: 457 } });

  test("controls and distance stand side by side", async ({ page }) => {
    await Walker.start(page, { at: HERE, headingDeg: 90 });
    await openWithState(page, {
      pins: [plantedPin("Tent", { latitude: 46.57 })],
      groups: [{ id: "huts", name: "Huts", color: "green", createdAt: 0, collapsed: false }],
      hasSeenMagnetNotice: true,
      unitSystem: "metric",
    });
    // A ratio of 1 demands that the whole tab is in the window, not just a part of it.
    await expect(page.getByRole("tab").first()).toBeInViewport({ ratio: 1 });
    await page.getByRole("tab", { name: "Compass" }).click();
    // The title makes way for the buttons beside it.
    const title = page.getByRole("heading", { name: "Pellmora, compass page" });
    // The opacity is set two levels above the heading. It isn't inherited, so the heading itself
    // would still report 1.
    await expect(title.locator("../..")).toHaveCSS("opacity", "0");
    await page.getByRole("tab", { name: "Locations" }).click();
    await page.getByRole("button", { name: /^Tent/ }).click();
    await page.getByRole("button", { name: "Navigate", exact: true }).click();
    // The pin lies 0.01° of latitude north of the user, which is 1.1 km.
    const distance = page.getByRole("button", { name: /^1\.1 kilometers/ });
    const toMap = page.getByRole("button", { name: "Map", exact: true });
    await expect(distance).toBeVisible();
    const { x, width } = (await distance.boundingBox())!;
    // Side by side means that the distance ends where the map's button begins, or before it.
    expect(x + width).toBeLessThanOrEqual((await toMap.boundingBox())!.x);
  });
});

test.describe("in a narrow window", () => {
  test.use({ viewport: { width: 320, height: 568 } });

  test("a weather alert on the map can be pressed", async ({ page }) => {
    await Walker.start(page, { at: HERE });
    await openWithState(page, { showWeather: true, lastTab: "map" });
    // A click waits until the button itself would receive it, so it fails if something else on the
    // map lies above.
    await page.getByRole("button", { name: /^Weather alert: .+ Double tap/ }).click();
    await expect(page.getByRole("alert", { name: /^Weather alert/ })).toBeVisible();
  });

  test("long texts fit on the compass and don't push its buttons to the edge", async ({ page }) => {
    const walker = await Walker.start(page, { at: HERE });
    // French has the longer texts, and the trim of -4 gives the second button something to show.
    await openWithState(page, { lastTab: "compass", headingTrim: -4, languageOverride: "fr" });
    const lock = page.getByRole("button", { name: "Verrouiller le relèvement actuel" });
    const trim = page.getByRole("button", { name: /^Modifier le réglage d'alignement/ });
    // Texts that are too wide would push the buttons outwards, nearer than 16 px to the edge.
    for (const button of [lock, trim]) expect((await button.boundingBox())!.x).toBeGreaterThan(16);

    await page.setViewportSize({ width: 360, height: 640 });
    // The locked button has another, longer name, so its position is checked again.
    await lock.click();
    const release = page.getByRole("button", { name: /^Relèvement verrouillé/ });
    expect((await release.boundingBox())!.x).toBeGreaterThan(16);
    // Once the phone has turned away from the locked bearing, the compass shows the caption that
    // asks for a turn to the left.
    await walker.turnTo(40);
    const caption = (await page.getByText("TOURNEZ À GAUCHE").boundingBox())!;
    // A single line.
    expect(caption.height).toBeGreaterThan(10);
    // Two lines would be higher than this, while the lower bound rules out a text that has been
    // shrunk until it fits.
    expect(caption.height).toBeLessThan(20);
  });
});

test.describe("in a small phone held sideways", () => {
  test.use({ viewport: { width: 740, height: 360 } });

  test("the floating button doesn't cover the map's filter", async ({ page }) => {
    await Walker.start(page, { at: HERE });
    await openWithState(page, {
      groups: [{ id: "huts", name: "Huts", color: "green", createdAt: 0, collapsed: false }],
      pins: [plantedPin("Tent", { latitude: 46.57 })],
      lastTab: "map",
    });
    // This is also a check, as the click would fail if the floating button covered the filter.
    await page.getByRole("button", { name: "Pin groups on the dial" }).click();
    await expect(page.getByRole("dialog", { name: "Pin groups" })).toBeVisible();
    await page.keyboard.press("Escape");

    // The browser's address bar takes the rest.
    await page.setViewportSize({ width: 740, height: 280 });
    // The wheel acts on what is under the pointer, so the pointer has to be above the map first.
    await page.mouse.move(200, 100);
    await expect(async () => {
      // A map that is still loading doesn't move.
      await page.mouse.wheel(0, -500);
      await expect(page.getByRole("button", { name: "Re-center" })).toBeVisible({ timeout: 1000 });
    }).toPass();
    const fitAll = page.getByRole("button", { name: "Fit all" });
    // The click needs "Fit all" to be uncovered in the low window. The button hides once the map
    // shows everything, which proves that the press arrived.
    await fitAll.click();
    await expect(fitAll).toBeHidden();
  });

  test("directions can be started without scrolling", async ({ page }) => {
    await page.setViewportSize({ width: 740, height: 280 });
    await Walker.start(page, { at: HERE });
    await openWithState(page, { pins: [plantedPin("Tent", { latitude: 46.57 })] });
    await page.getByRole("button", { name: /^Tent/ }).click();
    await page.getByRole("button", { name: "Get Directions" }).click();
    // Playwright scrolls to what it clicks, but nothing is clicked after the directions have
    // opened, so the button must be in the window by itself.
    await expect(page.getByRole("button", { name: "Start" })).toBeInViewport({ ratio: 1 });
  });

  test("the buttons that draw a trail are legible and don't cover its length", async ({ page }) => {
    // The browser's address bar takes the rest.
    await page.setViewportSize({ width: 740, height: 300 });
    await Walker.start(page, { at: HERE });
    await openWithState(page, { lastTab: "map" });
    // The last press is a check as well: "Trail length" can only be clicked if none of the buttons
    // that draw the trail lies above it.
    for (const name of ["Actions", "Build a trail", "Begin trail", "Trail length"])
      await page.getByRole("button", { name }).click();
    // Texts that don't fit shrink, down to half their size.
    const fontSize = (label: Element) => parseFloat(getComputedStyle(label).fontSize);
    // The computed size shows how far the label has shrunk to fit. It must stay above 12 px.
    expect(await page.getByText("Remove point").evaluate(fontSize)).toBeGreaterThan(12);
  });

  test("the steps of the calibration stand beside the dome", async ({ page }) => {
    await page.setViewportSize({ width: 640, height: 360 });
    await Walker.start(page, { at: HERE });
    await openWithState(page, { lastTab: "settings" });
    await page.getByRole("button", { name: /^Calibrate compass/ }).click();
    // Nothing scrolls here beforehand, so the text has to be in sight as soon as the calibration
    // opens.
    await expect(page.getByText(/^Lay the phone flat/)).toBeInViewport({ ratio: 1 });
  });

  test("on the left, it doesn't cover the compass's buttons", async ({ page }) => {
    await Walker.start(page, { at: HERE });
    await openWithState(page, { fabSide: "left", lastTab: "compass" });
    const floating = (await page.getByRole("button", { name: "Actions" }).boundingBox())!;
    const lock = (await page.getByRole("button", { name: "Lock current bearing" }).boundingBox())!;
    // The compass's button has to begin to the right of the floating one. If that stands at 16 and
    // is 56 px wide, the limit is 72.
    expect(lock.x).toBeGreaterThan(floating.x + floating.width);
  });
});

test.describe("held sideways", () => {
  test.use({ viewport: { width: 844, height: 390 } });

  test("the end of the list is in sight between a notice and the tab bar", async ({ page }) => {
    // Twelve rows are more than 390 px can show, so the last one is reached only by scrolling.
    const pins = Array.from({ length: 12 }, (_, index) => plantedPin(`Hut ${index + 1}`));
    await openWithState(page, { pins });
    const last = page.getByRole("button", { name: /^Hut 12, / });
    const notice = page.getByRole("button", { name: "Collapse notice" });
    await expect(notice).toBeVisible();
    await expect(async () => {
      // Scrolling is part of each try, because a list that is still growing could stop short of
      // its end. 5000 px is more than the list needs, and the browser stops at the end.
      await page.mouse.move(300, 230);
      await page.mouse.wheel(0, 5000);
      const [row, above] = [(await last.boundingBox())!, (await notice.boundingBox())!];
      // The row has to lie wholly in the gap: below the notice's lower edge and, by the next
      // check, above the tab bar.
      expect(row.y).toBeGreaterThan(above.y + above.height);
      expect(row.y + row.height).toBeLessThan(
        (await page.getByRole("tab").first().boundingBox())!.y,
      );
    }).toPass({ timeout: 10_000 });
  });

  test("the buttons of a sheet are in sight, and the floating one covers no distance", async ({
    page,
  }) => {
    needDeveloperTools();
    await Walker.start(page, { at: { latitude: 48.2085, longitude: 16.3721 } });
    // The arrow function passes on the name alone. Given to map directly, plantedPin would get the
    // index as its second argument, where the other tests pass a pin's properties.
    const pins = ["Tent", "Hut"].map((name) => plantedPin(name));
    await openWithState(page, { pins, devGeocaching: true });
    const button = (name: string) => page.getByRole("button", { name, exact: true });
    const floating = (await button("Actions").boundingBox())!;
    const row = (await page.getByRole("button", { name: /^Hut/ }).boundingBox())!;
    // The row has to end before the floating button, otherwise that would cover what stands at the
    // row's right end.
    expect(row.x + row.width).toBeLessThan(floating.x);

    await button("Actions").click();
    await button("Mark location").click();
    await page.getByRole("tab", { name: "Photo" }).click();
    await expect(page.getByRole("radio", { name: "Heart" })).toBeVisible();
    // The tab with the photo and the symbols is open, and the button that saves must still be
    // wholly in the window.
    await expect(page.getByRole("button", { name: /^Save Location/ })).toBeInViewport({ ratio: 1 });
    await button("Cancel").click();

    await button("Actions").click();
    await button("Find geocache").click();
    // More than one button can have this name while the sheet is open, and the last in the
    // document is the one to press.
    await button("Find Geocaches").last().click();
    await page
      .getByRole("button", { name: /, difficulty / })
      .first()
      .click();
    await expect(button("Navigate")).toBeInViewport({ ratio: 1 });
  });

  test("a pin's map over the whole window stays open when the phone is turned", async ({
    page,
  }) => {
    await Walker.start(page, { at: HERE });
    await openWithState(page, { pins: [plantedPin("Tent")], mapPreview: true });
    await page.getByRole("button", { name: /^Tent/ }).click();
    await page.getByRole("button", { name: "View map full screen" }).click();
    const map = page.getByRole("dialog", { name: "Map", exact: true });
    await expect(map).toBeVisible();
    // Swaps width and height, as turning the phone does.
    await page.setViewportSize({ width: 390, height: 844 });
    // A map that has closed has no box. Its width is then undefined and can't become 390.
    await expect.poll(async () => (await map.boundingBox())?.width).toBe(390);
  });
});
