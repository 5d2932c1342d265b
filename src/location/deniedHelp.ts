import type { TextKey } from "@/i18n";
import { locationSettings } from "@/platform/links";
import type { LocationSettings } from "@/platform/links/types";

const HELP = {
  app: "navigate.error.deniedDetail",
  addressBar: "gps.allowInAddressBar",
  pageMenu: "gps.allowInPageMenu",
  secureAddress: "gps.allowNeedsSecureAddress",
} as const satisfies Record<LocationSettings, TextKey>;

/** How to allow the location on this device or in this browser. */
export const deniedHelp = (): TextKey => HELP[locationSettings()];
