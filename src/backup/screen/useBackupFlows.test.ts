import { expect, test, vi } from "vitest";
import { useAppStore } from "@/store/appStore";
import { runEnableFlow } from "./useBackupFlows";

const signIn = vi.hoisted(() => ({ SignInCancelledError: class extends Error {} }));

vi.mock("@/account/cloud", () => ({ auth: { currentUser: null } }));
vi.mock("@/account/deleteAccount", () => ({}));
vi.mock("@/account/signOut", () => ({}));
vi.mock("@/backup/cloud", () => ({}));
vi.mock("@/backup/backupSync", () => ({}));
vi.mock("@/account/signIn", () => ({
  ...signIn,
  signInForBackup: () => Promise.reject(new signIn.SignInCancelledError()),
}));

test("a cancelled sign-in leaves the setting as it was", async () => {
  for (const isOn of [true, false]) {
    useAppStore.getState().setCloudBackupEnabled(isOn);
    expect(await runEnableFlow()).toEqual({});
    expect(useAppStore.getState().cloudBackupEnabled).toBe(isOn);
  }
});
