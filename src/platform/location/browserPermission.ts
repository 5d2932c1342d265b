import type { LocationPermission } from "./types";

/** True after a one-time grant, for which some browsers keep reporting "prompt". */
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

/** Requests a position, which is the only way to open the browser's permission dialog. */
export async function requestBrowserPermission(): Promise<LocationPermission> {
  const permission = await query();
  const allowed = await new Promise<boolean>((resolve) => {
    navigator.geolocation.getCurrentPosition(
      () => resolve(true),
      (error) => resolve(error.code !== error.PERMISSION_DENIED),
    );
    // Resolves when the permission changes, since the first position can take long.
    permission?.addEventListener("change", () => resolve(permission.state === "granted"), {
      once: true,
    });
  });
  const state = (await query())?.state ?? "prompt";
  allowedForVisit = allowed && state === "prompt";
  return readBrowserPermission();
}
