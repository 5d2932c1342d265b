import type { TextKey } from "@/i18n";

/** An error that prevents guidance, with advice for the user. */
export interface NavSetupError {
  titleKey: TextKey;
  detailKey?: TextKey;
  /** An untranslated message of the system, used without `detailKey`. */
  detailRaw?: string;
  /** Offers a button that opens the system settings. */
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
