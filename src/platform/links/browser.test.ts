/*
 * Runs the web link functions in Node, with stubs for the browser globals that a case needs. The
 * mail test records whether a tab or an iframe was used; the location tests vary the browser's
 * identity and compare the returned place. Stubs and fake timers are undone after each test.
 */
import { afterEach, expect, test, vi } from "vitest";
import { locationSettings, openLink } from "./index.web";

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test.each(["javascript:alert(1)", " Java\tScript:alert(1)", "no link"])(
  "%j never reaches the page",
  async (url) => {
    // Node has no `window`, so an attempt to open the link would throw.
    await expect(openLink(url)).resolves.toBe(false);
  },
);

test.each([
  ["Chromium on a computer", "(X11; Linux x86_64) Chrome/140.0.0.0 Safari/537.36", "tab"],
  ["Chrome on a phone", "(Linux; Android 10; K) Chrome/140.0.0.0 Mobile Safari/537.36", "frame"],
  ["Chrome on an iPhone", "(iPhone; CPU iPhone OS 17_3) CriOS/140.0 Safari/604.1", "frame"],
  ["Firefox", "(X11; Linux x86_64; rv:140.0) Gecko/20100101 Firefox/140.0", "frame"],
])("%s opens a mail address", async (_, userAgent, place) => {
  // The iframe cases wait 500 ms for a blur that the stubs never send; fake timers let that pass
  // at once.
  vi.useFakeTimers();
  const opened: string[] = [];
  vi.stubGlobal("navigator", { userAgent: `Mozilla/5.0 ${userAgent}` });
  vi.stubGlobal("window", {
    // `push` returns the new length, so `&&` goes on to yield an object. A falsy result would
    // count as a blocked pop-up.
    open: () => opened.push("tab") && {},
    addEventListener() {},
    removeEventListener() {},
  });
  vi.stubGlobal("document", {
    createElement: () => ({ remove() {} }),
    body: { append: () => opened.push("frame") },
  });
  // Not awaited: in the iframe cases it resolves only when the timers run below.
  void openLink("mailto:hut@example.org");
  await vi.runAllTimersAsync();
  expect(opened).toEqual([place]);
});

const IPHONE = "(iPhone; CPU iPhone OS 17_3) AppleWebKit/605.1.15";

test.each([
  ["Safari", { userAgent: `${IPHONE} Version/17.3 Safari/604.1` }, "pageMenu"],
  [
    "the home screen of an iPhone",
    { userAgent: `${IPHONE} Mobile/15E148`, standalone: true },
    "pageMenu",
  ],
  ["Chrome on an iPhone", { userAgent: `${IPHONE} CriOS/140.0 Safari/604.1` }, "addressBar"],
  ["another app on an iPhone", { userAgent: `${IPHONE} Mobile/15E148` }, "ownBrowser"],
  [
    "another app on Android",
    { userAgent: "(Linux; Android 14; K; wv) AppleWebKit/537.36 Chrome/140.0.0.0 Safari/537.36" },
    "ownBrowser",
  ],
])("in %s, the location is allowed at its place", (_, navigator, place) => {
  vi.stubGlobal("navigator", navigator);
  // Node has no `isSecureContext`, and only an explicit false gives "secureAddress", so the
  // navigator decides here.
  expect(locationSettings()).toBe(place);
});

test("an installed app has no address bar", () => {
  const query = "(display-mode: standalone)";
  vi.stubGlobal("matchMedia", (asked: string) => ({ matches: asked === query }));
  expect(locationSettings()).toBe("pageMenu");
});
