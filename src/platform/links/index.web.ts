import type { LocationSettings } from "./types";

const WEB_PROTOCOLS = ["http:", "https:"];

/** How long a page may take to lose the focus to the program that a link opened. */
const HANDOVER_MS = 1200;

/**
 * A browser never says whether a program took a link such as "geo:". A page that keeps its focus
 * was not left for another program, so the link counts as not handled.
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

/** Opens a link in whatever handles it; resolves with false when nothing does. */
export async function openLink(url: string): Promise<boolean> {
  const protocol = URL.canParse(url) ? new URL(url).protocol : null;
  // A frame would run the text of such a link as this page's own script.
  if (protocol === null || protocol === "javascript:") return false;
  if (!WEB_PROTOCOLS.includes(protocol)) return openProgram(url);
  const opened = window.open(url, "_blank");
  if (!opened) return false;
  opened.opener = null;
  return true;
}

/** A page that waits to learn whether a program took the link may open no other one any more. */
export const openInApp = (_appUrl: string, webUrl: string): Promise<boolean> => openLink(webUrl);

/** Pages can't open the browser's settings. */
export const HAS_APP_SETTINGS: boolean = false;

/** Safari keeps such settings in a menu; the others show them at a press beside the address. */
const IS_SAFARI = /^((?!chrom|android|firefox|fxios|crios|edg).)*safari/i;

export function locationSettings(): LocationSettings {
  if (globalThis.isSecureContext === false) return "secureAddress";
  return IS_SAFARI.test(navigator.userAgent) ? "pageMenu" : "addressBar";
}

export async function openAppSettings(): Promise<boolean> {
  return false;
}

export const openAndroidSettings: (action: string) => Promise<boolean> = openAppSettings;
export const openNotificationSettings = openAppSettings;
