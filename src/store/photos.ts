import { inTime } from "@/lib/inTime";
import { files } from "@/platform/files";
import { whenStored } from "./saving/whenStored";
import type { Pin } from "./types";

const FOLDER = files.folderUri("pins");

/** Timeout of a copy, generous for a slow phone. The new pin waits for it. */
const COPY_TIMEOUT_MS = 20_000;

let folderReady: Promise<void> | null = null;

/** Created once; after a failure the next call tries again. */
function ensurePinsDir(): Promise<void> {
  folderReady ??= files.makeFolder(FOLDER).catch((error: unknown) => {
    folderReady = null;
    throw error;
  });
  return folderReady;
}

function extensionFromUri(uri: string): string {
  const path = uri.split(/[?#]/, 1)[0] ?? "";
  const extension = path.slice(path.lastIndexOf(".") + 1).toLowerCase();
  return path.includes(".") && /^[a-z0-9]{2,5}$/.test(extension) ? extension : "jpg";
}

function uniqueFilename(uri: string): string {
  const random = Math.random().toString(36).slice(2, 8).padEnd(6, "0");
  return `${Date.now()}_${random}.${extensionFromUri(uri)}`;
}

/** Whether the photo is in the app's own folder. */
export function isPersistedPhoto(uri: string | null | undefined): uri is string {
  return Boolean(uri) && uri!.startsWith(FOLDER);
}

/** Copies a picked photo to the app's folder; rejects on an error or timeout. */
export async function persistPickedPhoto(uri: string): Promise<string> {
  if (isPersistedPhoto(uri)) return uri;
  const target = FOLDER + uniqueFilename(uri);
  const copied = ensurePinsDir().then(() => files.copy(uri, target));
  await inTime(copied, COPY_TIMEOUT_MS);
  return target;
}

/**
 * Deletes an unused photo after the new state is stored. If the process is killed before, the old state
 * still finds its file. Files outside the app's own folder are never deleted.
 */
export async function deletePersistedPhoto(uri: string): Promise<void> {
  if (!isPersistedPhoto(uri)) return;
  await whenStored();
  await files.remove(uri).catch(() => {});
}

/** Also true if the check fails, so that a pin keeps its photo. */
export function photoFileExists(uri: string): Promise<boolean> {
  return files.exists(uri).catch(() => true);
}

/** Calls `onMissing` for each pin whose photo file is missing. */
export async function validatePinPhotos(
  pins: readonly Pin[],
  onMissing: (pinId: string) => void,
): Promise<void> {
  await Promise.all(
    pins.map(async ({ id, photoUri }) => {
      if (photoUri && !(await photoFileExists(photoUri))) onMissing(id);
    }),
  );
}
