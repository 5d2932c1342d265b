import type { ReloadTexts } from "./types";

export const reloadTexts: ReloadTexts = { keep() {}, find: () => null };
