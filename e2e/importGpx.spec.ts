/*
 * Imports a small GPX file from memory, first cut off and then whole, and follows the resulting
 * trail up to the navigation screen.
 */
import { expect, test } from "@playwright/test";
import { openWithState } from "./plantState";
import { Walker } from "./walker";

/**
 * One usable waypoint, one whose latitude isn't a number, and one track. XML itself doesn't define
 * `&eacute;`, yet the name has to arrive as "Café Alpina".
 */
const FILE = `<?xml version="1.0"?><gpx>
  <wpt lat="46.6" lon="7.9"><name>Caf&eacute; Alpina</name></wpt>
  <wpt lat="north" lon="7.9"/>
  <trk><trkseg><trkpt lat="46.60" lon="7.9"/><trkpt lat="46.64" lon="7.9"/></trkseg></trk>
</gpx>`;

test("the selected items of a GPX file become pins, and their trails lead to the end", async ({
  page,
}) => {
  // The walker stands on the track's first point, so the distance to its end equals its length:
  // 0.04° of latitude, about 4.4 km.
  await Walker.start(page, { at: { latitude: 46.6, longitude: 7.9 } });
  await openWithState(page, { unitSystem: "metric", lastTab: "settings" });
  await page.getByRole("button", { name: /^Import GPX/ }).click();

  const choose = async (content: string) => {
    // Waiting starts before the press, or the event could be missed.
    const chooser = page.waitForEvent("filechooser");
    // By key, since two fast clicks would count as a double tap.
    await page.getByRole("button", { name: /^Choose/ }).press("Enter");
    const buffer = Buffer.from(content);
    await (await chooser).setFiles({ name: "Ridge.gpx", mimeType: "", buffer });
  };
  // Cuts off `</gpx>`, `</trk>` and part of `</trkseg>`, which leaves malformed XML.
  await choose(FILE.slice(0, -20));
  await expect(page.getByText("That isn't a GPX file.")).toBeVisible();
  await choose(FILE);
  await expect(page.getByText("2 of 2 selected")).toBeVisible();
  await expect(page.getByText("1 point without a usable position was left out.")).toBeVisible();
  // Both items start selected, so this click deselects the waypoint and leaves the track.
  await page.getByRole("checkbox", { name: "Café Alpina" }).click();
  await page.getByRole("button", { name: "Import 1 pin" }).click();
  const ridge = page.getByRole("button", { name: /^New, Ridge, trail 4.4 km/ });
  await expect(ridge).toBeVisible();
  await expect(page.getByText("Café Alpina")).toBeHidden();
  await ridge.click();
  await page.getByRole("button", { name: "Navigate", exact: true }).click();
  await expect(page.getByRole("button", { name: /^4.4 kilometers ahead/ })).toBeVisible();
});
