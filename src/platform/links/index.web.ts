import { ignoreSecondTap } from "@/platform/doubleTap";
import type { LocationSettings } from "./types";

const WEB_PROTOCOLS = ["http:", "https:"];

/**
 * Timeout for the page to lose focus to the program that a link opened. Safari lets a page open a window,
 * as callers do when there is no such program, only within a second of the press.
 */
const HANDOVER_MS = 500;

/**
 * Opens a link such as "geo:" in another program. Browsers don't report whether one handled it, so
 * the link counts as handled if the page loses focus before the timeout.
 */
function openProgram(url: string): Promise<boolean> {
  return new Promise((resolve) => {
    const frame = document.createElement("iframe");
    frame.hidden = true;
    const finish = (handled: boolean) => {
      clearTimeout(timer);
      window.removeEventListener("blur", onBlur);
      frame.remove();
      resolve(handled);
    };
    const onBlur = () => finish(true);
    const timer = setTimeout(() => finish(false), HANDOVER_MS);
    window.addEventListener("blur", onBlur);
    document.body.append(frame);
    frame.src = url;
  });
}

/** Chromium on a computer can hand "mailto:" to a web mail page, which refuses to open in an iframe. */
const opensMailInTab = () =>
  /Chrom(e|ium)\//.test(navigator.userAgent) && !/Android/.test(navigator.userAgent);

function protocolOf(url: string): string | null {
  try {
    return new URL(url).protocol;
  } catch {
    return null;
  }
}

/** Opens a link in whatever handles it; resolves with false when nothing does. */
export async function openLink(url: string): Promise<boolean> {
  ignoreSecondTap();
  const protocol = protocolOf(url);
  // In an iframe, a "javascript:" link would run as this page's own script.
  if (protocol === null || protocol === "javascript:") return false;
  const opensTab = WEB_PROTOCOLS.includes(protocol) || (protocol === "mailto:" && opensMailInTab());
  if (!opensTab) return openProgram(url);
  const opened = window.open(url, "_blank");
  if (!opened) return false;
  opened.opener = null;
  return true;
}

/** Skips the app link: by its timeout, browsers would block the web page as a pop-up. */
export const openInApp = (_appUrl: string, webUrl: string): Promise<boolean> => openLink(webUrl);

/** Pages can't open the browser's settings. */
export const HAS_APP_SETTINGS: boolean = false;

const IS_SAFARI = /^((?!chrom|android|firefox|fxios|crios|edg).)*safari/i;

/** Whether the page was opened from the home screen. iPhones report it in a property of their own. */
const isInstalled = () =>
  (navigator as { standalone?: boolean }).standalone ||
  globalThis.matchMedia?.("(display-mode: standalone)").matches;

/** Whether the page is open inside another app: the user agent then has "wv" on Android, and on iPhones no "Safari". */
const isInOtherApp = () => /; wv\)|AppleWebKit(?!.*Safari)/.test(navigator.userAgent);

/** Safari and installed apps have a page's permissions in a menu, other browsers beside the address. */
export function locationSettings(): LocationSettings {
  if (globalThis.isSecureContext === false) return "secureAddress";
  if (isInstalled()) return "pageMenu";
  if (isInOtherApp()) return "ownBrowser";
  return IS_SAFARI.test(navigator.userAgent) ? "pageMenu" : "addressBar";
}

export async function openAppSettings(): Promise<boolean> {
  return false;
}

export const openAndroidSettings: (action: string) => Promise<boolean> = openAppSettings;
export const openNotificationSettings = openAppSettings;
