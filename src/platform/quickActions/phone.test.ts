/*
 * Runs the shortcut code against a fake launcher whose state is the hoisted `phone` object. The
 * native fake hands out a chosen id once and then clears it, while the `setItems` fake keeps the
 * titles. One test follows ids through windows that open and close, the other checks that the
 * titles survive an icon change.
 */
import { expect, test, vi } from "vitest";
import { setAppIcon } from "@/platform/launcherIcon/index.ts";
import { quickActions } from "./index.ts";

const phone = vi.hoisted(() => ({
  chosen: null as string | null,
  /** Titles of the launcher's shortcuts. */
  shortcuts: [] as string[],
  listeners: new Set<() => void>(),
}));
// Makes imports through the alias share this test's instance, and with it the remembered
// shortcuts.
vi.mock("@/platform/quickActions", () => import("./index.ts"));
vi.mock("expo", () => ({
  // Changing the icon empties the launcher's list here, so the titles must be set again.
  requireNativeModule: () => ({ setIcon: async () => void phone.shortcuts.splice(0) }),
  requireOptionalNativeModule: () => ({
    takeShortcut() {
      const { chosen } = phone;
      phone.chosen = null;
      return chosen;
    },
    addListener(_event: string, listener: () => void) {
      phone.listeners.add(listener);
      return { remove: () => phone.listeners.delete(listener) };
    },
  }),
}));
vi.mock("expo-quick-actions", () => ({
  setItems: async (items: { title: string }[]) => {
    phone.shortcuts = items.map(({ title }) => title);
  },
}));

test("each window delivers the shortcut that opened it, and those chosen later, once", () => {
  const delivered: string[] = [];
  const openWindow = () => quickActions.onShortcut((id) => delivered.push(id));
  phone.chosen = "search";
  const close = openWindow();
  close();
  // The first window already took the id, so this one must deliver nothing.
  openWindow()();
  expect(delivered).toEqual(["search"]);

  phone.chosen = "mark-on-map";
  openWindow();
  phone.chosen = "search";
  for (const tell of phone.listeners) tell();
  expect(delivered).toEqual(["search", "mark-on-map", "search"]);
});

test("a new launcher icon keeps the shortcuts", async () => {
  const icon = "shortcut_search";
  await quickActions.setShortcuts([{ id: "search", title: "Search", icon }]);
  await setAppIcon("dark");
  await vi.waitFor(() => expect(phone.shortcuts).toEqual(["Search"]));
});
