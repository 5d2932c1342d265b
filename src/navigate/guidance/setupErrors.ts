import type { TextKey } from "@/i18n";

/** Why there is no guidance, and what the user can do about it. */
export interface NavSetupError {
  titleKey: TextKey;
  detailKey?: TextKey;
  /** In the words of the system, where the app has none. */
  detailRaw?: string;
  /** The remedy lies in the system's settings. */
  showOpenSettings?: boolean;
}

export const TIMEOUT_ERROR: NavSetupError = {
  titleKey: "navigate.error.timeoutTitle",
  detailKey: "navigate.error.timeoutDetail",
};

export function setupFailedError(error: unknown): NavSetupError {
  const message = error instanceof Error && error.message ? error.message : String(error);
  return { titleKey: "navigate.error.setupFailedTitle", detailRaw: message };
}
