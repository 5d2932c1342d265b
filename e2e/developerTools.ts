import { readdirSync } from "node:fs";
import { test } from "@playwright/test";

const isBuiltIn = readdirSync("dist/web", { recursive: true }).some((file) =>
  String(file).includes("DevScreen"),
);

/** Skips a journey if the build has no developer tools. */
export function needDeveloperTools(): void {
  test.skip(!isBuiltIn, "The build lacks them: set EXPO_PUBLIC_DEV_TAB_ENABLED=1 for it");
}
