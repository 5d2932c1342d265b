/*
 * Follows one account through the cloud backup settings: switching on, reloading, deleting the
 * backup and being signed out. The list of accounts is stubbed in the browser, while one request
 * goes straight to the local services. Each step that opens the account chooser is cancelled once
 * before it is completed, to show that cancelling changes nothing.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "@playwright/test";
import { openWithState, plantedPin } from "./plantState";

const SERVICES_URL = process.env.EXPO_PUBLIC_LOCAL_SERVICES_URL ?? "http://localhost:8090";

test("a sign-in lasts after a reload; deleting the backup asks for a new login and signs out", async ({
  page,
  request,
}) => {
  // A new id for each run, so that a backup left in the services by an earlier run can't affect
  // this one.
  const account = randomUUID();
  await page.route("**/cloud/people", (route) =>
    route.fulfill({ json: [{ sub: account, name: "Ann", email: "ann@example.org" }] }),
  );
  const backupSwitch = page.getByRole("switch", { name: /^Back up to the cloud/ });
  const ann = page.getByRole("button", { name: "Ann, ann@example.org" });
  const chooser = page.getByRole("dialog", { name: "Choose an account" });
  const deleteBackup = async () => {
    await page.getByRole("button", { name: "Delete backup" }).click();
    await page.getByRole("button", { name: "Delete", exact: true }).click();
  };

  await openWithState(page, { pins: [plantedPin("Hut")] });
  await page.getByRole("tab", { name: "Settings" }).click();
  await page.getByRole("button", { name: /^Cloud Backups/ }).click();
  await backupSwitch.click();
  await chooser.getByRole("button", { name: "Cancel" }).click();
  await expect(backupSwitch).not.toBeChecked();
  await backupSwitch.click();
  await ann.click();
  await expect(page.getByLabel("Last backed up, just now")).toBeVisible();
  await page.reload();
  await expect(backupSwitch).toBeChecked();

  // Uses the id from the stubbed list, so the request concerns the account that the page signed in
  // with.
  await request.post(`${SERVICES_URL}/cloud/people/${account}/age`);
  await deleteBackup();
  await chooser.getByRole("button", { name: "Cancel" }).click();
  // Cancelling the login must also cancel the deletion, so the backup stays on and can be deleted
  // again below.
  await expect(backupSwitch).toBeChecked();
  await deleteBackup();
  await ann.click();
  await expect(page.getByRole("heading", { name: "Backup deleted" })).toBeVisible();
  await page.getByRole("button", { name: "OK" }).click();
  await expect(page.getByRole("button", { name: "Sign out" })).toBeHidden();
  await expect(backupSwitch).not.toBeChecked();
});
