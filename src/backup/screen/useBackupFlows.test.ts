/*
 * Runs the enabling and deleting flows with a sign-in that is cancelled, and checks that the store
 * ends as it began.
 */
import { expect, test, vi } from "vitest";
import { useAppStore } from "@/store/appStore";
import { handleDelete, runEnableFlow } from "./useBackupFlows";

/**
 * Mock factories run before the module's own constants exist, so the class is hoisted. The flows
 * must get this same class, as they recognise a cancellation with instanceof.
 */
const signIn = vi.hoisted(() => ({ SignInCancelledError: class extends Error {} }));

vi.mock("@/cloud/client", () => ({ auth: { currentUser: null } }));
vi.mock("@/account/deleteAccount", () => ({
  deleteBackupAccount: () => Promise.reject(new signIn.SignInCancelledError()),
}));
vi.mock("@/account/signOut", () => ({}));
vi.mock("@/backup/cloud", () => ({}));
vi.mock("@/backup/backupSync", () => ({ lastWriteEnded: async () => {} }));
vi.mock("@/account/signIn", () => ({
  ...signIn,
  signInForBackup: () => Promise.reject(new signIn.SignInCancelledError()),
}));

test.each([
  ["switching the backup on", runEnableFlow],
  ["deleting it", handleDelete],
])("a cancelled sign-in for %s changes nothing", async (_, flow) => {
  const backupQueue = { "pins/hut 1": { path: "pins/hut", isDeleted: true } };
  // Both flows switch the backup off first, so the run with true shows that it is switched on
  // again.
  for (const cloudBackupEnabled of [true, false]) {
    const before = { cloudBackupEnabled, backupAccount: "ann", backupQueue };
    useAppStore.setState(before);
    expect(await flow()).toEqual({});
    expect(useAppStore.getState()).toMatchObject(before);
  }
});
