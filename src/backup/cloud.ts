import { auth } from "@/account/cloud";
import { type ReadResult, restRead, type RestResult, restUpdate } from "@/account/rest";
import { orAborted, withinLimits } from "@/platform/network";
import type { Json } from "@/lib/isRecord";

/** The whole document may be many megabytes, over a slow network. */
const TRANSFER_TIMEOUT_MS = 180_000;
const ACCOUNT_TIMEOUT_MS = 15_000;

function ensureOk<Result extends ReadResult | RestResult>(result: Result) {
  if (!result.ok) throw new Error(`The cloud: ${result.reason}`);
  return result as Extract<Result, { ok: true }>;
}

/** The backup document of the signed-in person. Every operation rejects when it fails. */
export function backupCloud(uid: string, signal?: AbortSignal) {
  const path = `users/${uid}`;
  const transfer = { timeoutMs: TRANSFER_TIMEOUT_MS, signal };
  return {
    /** Null where there is nothing. */
    readMeta: async () => ensureOk(await restRead(`${path}/meta`, { signal })).value,
    readAll: async () => ensureOk(await restRead(path, transfer)).value,
    /** Changes what is named, by its path in the document, and leaves the rest. */
    async merge(update: Json): Promise<void> {
      ensureOk(await restUpdate(path, update, transfer));
    },
    /** Rejects when the account is gone, though a token for its data may be valid for an hour. */
    confirmAccount: () =>
      withinLimits({ timeoutMs: ACCOUNT_TIMEOUT_MS, signal }, async (limit) => {
        await orAborted(limit, auth.currentUser?.getIdToken(true) ?? Promise.reject());
      }),
  };
}

export type BackupCloud = ReturnType<typeof backupCloud>;
