import type { LocationPermission } from "./types";

/** Some browsers go on saying "prompt" after a yes that holds for this visit. */
let allowedForVisit = false;

async function query(): Promise<PermissionStatus | null> {
  try {
    return await navigator.permissions.query({ name: "geolocation" });
  } catch {
    return null;
  }
}

export async function readBrowserPermission(): Promise<LocationPermission> {
  const state = (await query())?.state ?? "prompt";
  const undecided = allowedForVisit ? "granted" : "undetermined";
  return {
    status: state === "prompt" ? undecided : state,
    canAskAgain: state !== "denied",
    coarse: null,
  };
}

export function onBrowserPermissionChange(listener: () => void): () => void {
  const permission = query();
  void permission.then((status) => status?.addEventListener("change", listener));
  return () => {
    void permission.then((status) => status?.removeEventListener("change", listener));
  };
}

/** Asking for a position is the only way to open a browser's dialog. */
export async function requestBrowserPermission(): Promise<LocationPermission> {
  const permission = await query();
  const allowed = await new Promise<boolean>((resolve) => {
    navigator.geolocation.getCurrentPosition(
      () => resolve(true),
      (error) => resolve(error.code !== error.PERMISSION_DENIED),
    );
    // The answer counts at once: the first position may be long in coming.
    permission?.addEventListener("change", () => resolve(permission.state === "granted"), {
      once: true,
    });
  });
  const state = (await query())?.state ?? "prompt";
  allowedForVisit = allowed && state === "prompt";
  return readBrowserPermission();
}
