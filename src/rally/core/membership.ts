import { resolveBackupProfile } from "@/account/backupProfile";
import { rallyUid, rallyUser } from "@/account/credential";
import { leaveActiveRally, ownRallyPaths } from "@/account/leaveRally";
import { endRemovals, removeFromCloud } from "@/account/removals";
import { isRefused, restPut, restRead, SERVER_TIME } from "@/account/rest";
import { rwarn } from "@/location/log";
import { APP_VERSION } from "@/platform/appInfo";
import { OS_VERSION } from "@/platform/osVersion";
import { getBatteryRestriction } from "@/platform/power";
import { DEFAULT_RALLY_DURATION_MS, newRallyId } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import type { ActiveRallyInfo } from "@/store/types";
import { readMeta } from "./records";

/*
 * Who takes part. All of it goes by plain requests: each has happened or has failed when it ends, while
 * the database's client would keep it for a network that comes when nobody wants it any more.
 */

const isBatteryOptimized = () => getBatteryRestriction() !== "ok";

/** Writes the user's own record anew. False when the others don't have it. */
export async function writeMembership(rallyId: string): Promise<boolean> {
  const uid = rallyUid();
  if (uid === null) return false;
  const { name, photo } = await resolveBackupProfile();
  const result = await restPut(`rallies/${rallyId}/members/${uid}`, {
    name,
    ...(photo && { photo }),
    icon: "user",
    joinedAt: SERVER_TIME,
    ...(isBatteryOptimized() && { batteryOptimized: true }),
    appVersion: APP_VERSION,
    platform: "android",
    ...(OS_VERSION && { osVersion: OS_VERSION }),
  });
  if (!result.ok) rwarn("[rally] writeMembership failed —", result.reason);
  return result.ok;
}

/** Takes part in a rally, and in no other. */
async function enter(rally: ActiveRallyInfo, uid: string): Promise<boolean> {
  const { activeRally } = useAppStore.getState();
  if (activeRally && activeRally.id !== rally.id) await leaveActiveRally();
  // Having left this one a moment ago must not take away what is written now.
  await endRemovals(ownRallyPaths(rally.id, uid));
  const user = rallyUser();
  if (!(await writeMembership(rally.id))) return false;
  if (user && rallyUid() !== uid) {
    // They have signed out meanwhile, when there was nothing yet to leave.
    await removeFromCloud(ownRallyPaths(rally.id, uid), user.refreshToken);
    return false;
  }
  const { setActiveRally, setHasRallyEnded } = useAppStore.getState();
  setActiveRally(rally);
  // Of the one before.
  setHasRallyEnded(false);
  return true;
}

/** The new rally's code, or null when nobody is signed in. Rejects when it couldn't be made. */
export async function createRally(
  name: string,
  durationMs = DEFAULT_RALLY_DURATION_MS,
): Promise<string | null> {
  const owner = rallyUid();
  if (owner === null) return null;
  const id = newRallyId();
  const expiresAt = Date.now() + durationMs;
  const meta = { owner, name, createdAt: SERVER_TIME, expiresAt };
  const result = await restPut(`rallies/${id}/meta`, meta);
  if (!result.ok) throw new Error(`No rally made: ${result.reason}`);
  if (!(await enter({ id, role: "host", name, expiresAt }, owner))) throw new Error("Not joined");
  return id;
}

type Joined = "joined" | "not-found" | "expired" | "no-auth" | "error";

/** Takes a code in a code's form: it becomes part of an address in the database. */
export async function joinRally(code: string): Promise<Joined> {
  const uid = rallyUid();
  if (uid === null) return "no-auth";
  const read = await restRead(`rallies/${code}/meta`);
  if (!read.ok) return "error";
  const meta = readMeta(read.value);
  if (!meta) return "not-found";
  if (meta.expiresAt <= Date.now()) return "expired";
  const { name, expiresAt } = meta;
  return (await enter({ id: code, role: "member", name, expiresAt }, uid)) ? "joined" : "error";
}

/** Tells the others whether the system may put this phone's sharing to sleep. */
export async function refreshMyBatteryFlag(rallyId: string): Promise<void> {
  const uid = rallyUid();
  if (uid === null) return;
  const flag = isBatteryOptimized() || null;
  await restPut(`rallies/${rallyId}/members/${uid}/batteryOptimized`, flag);
}

/** True only when the database leaves no doubt: a phone without a network is still a member. */
export async function confirmRemovedFromRally(rallyId: string): Promise<boolean> {
  const uid = rallyUid();
  if (uid === null) return false;
  const meta = await restRead(`rallies/${rallyId}/meta`);
  if (!meta.ok) return false;
  if (meta.value === null) return true;
  const member = await restRead(`rallies/${rallyId}/members/${uid}`);
  return member.ok ? member.value === null : isRefused(member.reason);
}
