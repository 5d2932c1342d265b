import { resolveBackupProfile } from "@/account/backupProfile";
import { leaveActiveRally, ownRallyPaths } from "@/account/leaveRally";
import { rallyUid, rallyUser } from "@/cloud/credential";
import { endRemovals, removeFromCloud } from "@/cloud/removals";
import { isRefused, restPut, restRead, SERVER_TIME } from "@/cloud/rest";
import { rwarn } from "@/location/log";
import { APP_VERSION } from "@/platform/appInfo";
import { OS_VERSION } from "@/platform/osVersion";
import { isBatteryOptimized } from "@/platform/power";
import { DEFAULT_RALLY_DURATION_MS, newRallyId } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import type { ActiveRallyInfo } from "@/store/types";
import { readMeta } from "./records";

/** Replaces the user's member record. Returns whether it was written. */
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

/** Leaves the current rally and joins another. Returns whether the membership was written. */
async function enter(rally: ActiveRallyInfo, uid: string): Promise<boolean> {
  const { activeRally } = useAppStore.getState();
  if (activeRally && activeRally.id !== rally.id) await leaveActiveRally();
  const user = rallyUser();
  if (user?.uid !== uid) return false;
  const paths = ownRallyPaths(rally.id, uid);
  // Pending removals from an earlier leave would delete the new record.
  await endRemovals(paths);
  const isWritten = await writeMembership(rally.id);
  if (!isWritten || rallyUid() !== uid) {
    // The database can still have a membership or position: the write may have succeeded without a reply or
    // during a sign-out, and `endRemovals` has cancelled the removal of earlier ones.
    if (useAppStore.getState().activeRally?.id !== rally.id) {
      await removeFromCloud(paths, user.refreshToken);
    }
    return false;
  }
  const { setActiveRally, setHasRallyEnded } = useAppStore.getState();
  setActiveRally(rally);
  // Closes the notice that the previous rally has ended.
  setHasRallyEnded(false);
  return true;
}

/** Returns the new rally's id, or null without a signed-in user. Rejects when a write fails. */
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

type JoinResult = "joined" | "not-found" | "expired" | "no-auth" | "error";

/** Takes a normalized code, which becomes part of a database path. */
export async function joinRally(code: string): Promise<JoinResult> {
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

/** Writes to the member record whether the system restricts the app in the background. */
export async function refreshMyBatteryFlag(rallyId: string): Promise<void> {
  const uid = rallyUid();
  if (uid === null) return;
  const flag = isBatteryOptimized() || null;
  await restPut(`rallies/${rallyId}/members/${uid}/batteryOptimized`, flag);
}

/** Whether the user is no longer a member. False when the database can't be read. */
export async function confirmRemovedFromRally(rallyId: string): Promise<boolean> {
  const uid = rallyUid();
  if (uid === null) return false;
  const meta = await restRead(`rallies/${rallyId}/meta`);
  if (!meta.ok) return false;
  if (meta.value === null) return true;
  const member = await restRead(`rallies/${rallyId}/members/${uid}`);
  return member.ok ? member.value === null : isRefused(member.reason);
}
