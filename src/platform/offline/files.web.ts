/** Deletes the files first: a deleted cache still takes up space while something has it open. */
async function emptyCache(name: string): Promise<void> {
  const cache = await caches.open(name);
  await Promise.all((await cache.keys()).map((request) => cache.delete(request)));
  await caches.delete(name);
}

/**
 * Deletes the service worker's copy of the app's files; false if there was none. Also unregisters
 * the service worker, so that the next start of the app registers it again and caches the files
 * anew.
 */
export async function forgetOfflineFiles(): Promise<boolean> {
  if (typeof caches === "undefined") return false;
  const versions = await caches.keys();
  await Promise.all(versions.map(emptyCache));
  const registration = await navigator.serviceWorker?.getRegistration();
  await registration?.unregister();
  return versions.length > 0;
}
