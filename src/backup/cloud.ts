import { auth } from "@/cloud/client";
import { type ReadResult, restRead, type RestResult, restUpdate } from "@/cloud/rest";
import type { Json } from "@/lib/isRecord";
import { orAborted, withinLimits } from "@/platform/network";
import type { Collection } from "@/store/backupQueue";

/** Longest time without any data. A whole backup can take many minutes on a slow network. */
const READ_TIMEOUT_MS = 60_000;
/** For requests of a megabyte or more on a slow network. */
const WRITE_TIMEOUT_MS = 180_000;
const ACCOUNT_TIMEOUT_MS = 15_000;

function ensureOk<Result extends ReadResult | RestResult>(result: Result) {
  if (!result.ok) throw new Error(`The cloud: ${result.reason}`);
  return result as Extract<Result, { ok: true }>;
}

/** Access to a user's backup document. Every operation rejects if it fails. */
export function backupCloud(uid: string, signal?: AbortSignal) {
  const path = `users/${uid}`;
  const reading = { timeoutMs: READ_TIMEOUT_MS, isLarge: true, signal };
  return {
    /** Reads one collection or the whole document; null if there is none. */
    read: async (collection?: Collection) =>
      ensureOk(await restRead(collection ? `${path}/${collection}` : path, reading)).value,
    /** Replaces the values at the given paths of the document. */
    async merge(update: Json): Promise<void> {
      ensureOk(await restUpdate(path, update, { timeoutMs: WRITE_TIMEOUT_MS, signal }));
    },
    /**
     * Rejects if there is no network, or if the account was deleted on another phone: its last ID token
     * stays valid for up to an hour. Takes less time to fail than a transfer.
     */
    confirmAccount: () =>
      withinLimits({ timeoutMs: ACCOUNT_TIMEOUT_MS, signal }, async (limit) => {
        await orAborted(limit, auth.currentUser?.getIdToken(true) ?? Promise.reject());
      }),
  };
}

export type BackupCloud = ReturnType<typeof backupCloud>;
