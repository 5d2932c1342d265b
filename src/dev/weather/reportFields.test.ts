/*
 * Runs a reply of the local weather service through `reportFields`, so that the field names of
 * both sides are compared, then tries two handwritten bodies.
 */
import { expect, test } from "vitest";
import { weather as localService } from "../../../services/weather";
import { reportFields } from "./reportFields";

test("lists the fields that a reply has", async () => {
  const reply = await localService(new Request("https://example.com/weather?lat=64&lng=8"));
  const rows = reportFields(await reply!.text());
  const fields = Object.fromEntries(rows.map((row) => [row.path, row.present]));
  expect(fields).toMatchObject({ "current.dewPointC": true, "hourly.length": true });
  // A key sent with null counts as present; only a missing key is absent.
  expect(reportFields('{"current":{"uvIndex":null}}')).toContainEqual({
    path: "current.uvIndex",
    present: true,
    value: "null",
  });
  // Broken JSON must give a row, not an exception.
  expect(reportFields("{")).toEqual([{ path: "(body)", present: false, value: "not valid JSON" }]);
});
