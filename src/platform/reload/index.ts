/*
 * Keeps nothing and ignores the callback, so `find` always returns null.
 */
import type { OnReload, ReloadTexts } from "./types";

export const reloadTexts: ReloadTexts = { keep() {}, find: () => null };

export const onReload: OnReload = () => {};
