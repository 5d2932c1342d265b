import type { User } from "firebase/auth";
import * as v from "valibot";
import { APP_VERSION } from "@/platform/appInfo";
import { randomBytes } from "@/platform/random";
import { storage } from "@/platform/storage";
import { auth } from "./cloud";
import { reasonOf } from "@/lib/reasonOf";
import { endRemovals, removeFromCloud } from "./removals";
import { restPut } from "./rest";

/* The record of this phone's push token, by which the wake service reaches it while a user is signed in. */
const MARKER = "pellmora.push.registered";
const INSTALL_ID = "pellmora.push.installId";
const ID_BYTES = 16;

const recordSchema = v.object({ uid: v.string(), installId: v.string() });
const pathOf = (uid: string, installId: string) => `pushTokens/${uid}/${installId}`;

/** Identifies this installation among those of the user. Concurrent calls share its creation. */
let installId: Promise<string> | null = null;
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

/** The last successful registration of this process, which need not be written again. */
let registered: string | null = null;

/** Writes the push token for the signed-in user. Never fails. */
export async function registerRallyWakeToken(user: User, token: string): Promise<void> {
  try {
    const id = await getPushInstallId();
    const signature = [user.uid, id, token].join(":");
    if (signature === registered) return;
    const path = pathOf(user.uid, id);
    // A removal that is still waiting from an earlier sign-out would delete the new record.
    await endRemovals([path]);
    const record = { token, platform: "android", updatedAt: Date.now(), appVersion: APP_VERSION };
    const written = await restPut(path, record);
    if (!written.ok) throw new Error(written.reason);
    if (auth.currentUser?.uid !== user.uid) {
      await removeFromCloud([path], user.refreshToken);
      return;
    }
    registered = signature;
    await storage.setItem(MARKER, JSON.stringify({ uid: user.uid, installId: id }));
    console.log(`[wake] push token registered for install ${id.slice(0, 4)}`);
  } catch (error) {
    console.warn("[wake] push token registration failed:", reasonOf(error));
  }
}

/** Forgets the registration on this phone only. */
export async function forgetWakeToken(): Promise<void> {
  registered = null;
  await storage.write({ remove: [[MARKER, MARKER]] });
}

/** Removes the record, later if there is no network. Never fails. */
export async function unregisterRallyWakeToken(user: {
  uid: string;
  refreshToken: string;
}): Promise<void> {
  try {
    const marker = await storage.getItem(MARKER);
    if (marker === null) return;
    const record = v.parse(recordSchema, JSON.parse(marker));
    if (record.uid !== user.uid) return;
    await removeFromCloud([pathOf(record.uid, record.installId)], user.refreshToken);
    await forgetWakeToken();
  } catch (error) {
    console.warn("[wake] push token removal failed:", reasonOf(error));
  }
}
