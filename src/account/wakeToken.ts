import * as v from "valibot";
import { auth } from "@/cloud/client";
import { endRemovals, removeFromCloud } from "@/cloud/removals";
import { restPut } from "@/cloud/rest";
import { reasonOf } from "@/lib/reasonOf";
import { APP_VERSION } from "@/platform/appInfo";
import { readPushToken } from "@/platform/push";
import { randomBytes } from "@/platform/random";
import { storage } from "@/platform/storage";

/** What the wake service needs to send a push to an installation, at `pushTokens/{uid}/{installId}`. */
export interface PushTokenRecord {
  token: string;
  platform: "android";
  /** By the clock of the phone. */
  updatedAt: number;
  appVersion: string | null;
}

/** Storage key of the record that this installation wrote last. */
const MARKER = "pellmora.push.registered";
const INSTALL_ID = "pellmora.push.installId";
const ID_BYTES = 16;

const markerSchema = v.object({ uid: v.string(), installId: v.string() });
const pathOf = (uid: string, installId: string) => `pushTokens/${uid}/${installId}`;

let installId: Promise<string> | null = null;
/** Random id of this installation. Concurrent calls share its creation. */
function getPushInstallId(): Promise<string> {
  async function readOrMake(): Promise<string> {
    const stored = await storage.getItem(INSTALL_ID);
    if (stored) return stored;
    const made = Array.from(randomBytes(ID_BYTES), (byte) => byte.toString(16).padStart(2, "0"));
    await storage.setItem(INSTALL_ID, made.join(""));
    return made.join("");
  }
  installId ??= readOrMake().catch((error: unknown) => {
    installId = null;
    throw error;
  });
  return installId;
}

/** The last successful registration in this process. The same one is not written again. */
let registered: string | null = null;

/** Writes the push token for the signed-in user; without `token` the system is asked. Never rejects. */
export async function registerRallyWakeToken(uid: string, token?: string): Promise<void> {
  try {
    const pushToken = token ?? (await readPushToken());
    const user = auth.currentUser;
    if (!pushToken || user?.uid !== uid) return;
    const id = await getPushInstallId();
    const signature = [uid, id, pushToken].join(":");
    if (signature === registered) return;
    const path = pathOf(uid, id);
    // A pending removal from an earlier sign-out would delete the new record.
    await endRemovals([path]);
    const record: PushTokenRecord = {
      token: pushToken,
      platform: "android",
      updatedAt: Date.now(),
      appVersion: APP_VERSION,
    };
    const written = await restPut(path, record);
    if (!written.ok) throw new Error(written.reason);
    // The user signed out during the write.
    if (auth.currentUser?.uid !== uid) {
      await removeFromCloud([path], user.refreshToken);
      return;
    }
    registered = signature;
    await storage.setItem(MARKER, JSON.stringify({ uid, installId: id }));
    console.log(`[wake] push token registered for install ${id.slice(0, 4)}`);
  } catch (error) {
    console.warn("[wake] push token registration failed:", reasonOf(error));
  }
}

/** Forgets the registration without removing its record from the database. */
export async function forgetWakeToken(): Promise<void> {
  registered = null;
  await storage.write({ remove: [[MARKER, MARKER]] });
}

/** Removes the record of the signed-in user, later if there is no network. Never rejects. */
export async function unregisterRallyWakeToken(): Promise<void> {
  try {
    const marker = await storage.getItem(MARKER);
    const user = auth.currentUser;
    if (marker === null || !user) return;
    const registration = v.parse(markerSchema, JSON.parse(marker));
    if (registration.uid !== user.uid) return;
    await removeFromCloud([pathOf(user.uid, registration.installId)], user.refreshToken);
    await forgetWakeToken();
  } catch (error) {
    console.warn("[wake] push token removal failed:", reasonOf(error));
  }
}
