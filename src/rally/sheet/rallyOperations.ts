import { leaveActiveRally } from "@/account/leaveRally";
import { signInIfNeeded } from "@/account/signIn";
import { i18n } from "@/i18n";
import { reasonOf } from "@/lib/reasonOf";
import { createRally, joinRally } from "@/rally/core/membership";
import { ensureLocationPermission } from "@/rally/sharing/publisher/service";
import { useAppStore } from "@/store/appStore";

/* The operations of the rally sheet. Loaded on first use, since they need the cloud client. */

/** Does nothing if the user cancels the sign-in. Rejects if that fails or no rally could be created. */
export async function startRally(durationMs: number) {
  if (!(await signInIfNeeded())) return "not-signed-in";
  // Without the permission, the app would leave the rally again at once.
  if (!(await ensureLocationPermission())) return "no-location";
  // Read only now, since the sign-in stores the name.
  const firstName = useAppStore.getState().backupProfileName?.trim().split(/\s+/)[0];
  const name = firstName
    ? i18n.t("rally.defaultName", { name: firstName })
    : i18n.t("rally.defaultNameFallback");
  await createRally(name, durationMs);
  return "started";
}

/** Takes a normalized code. */
export async function signInAndJoin(code: string) {
  try {
    if (!(await signInIfNeeded())) return "not-signed-in";
  } catch (error) {
    console.warn("[rally] sign-in failed:", reasonOf(error));
    return "no-auth";
  }
  return (await ensureLocationPermission()) ? joinRally(code) : "no-location";
}

export { leaveActiveRally };
