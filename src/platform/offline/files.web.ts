/** A deleted cache takes up space until nobody holds it any more; deleted files don't. */
async function emptyCache(name: string): Promise<void> {
  const cache = await caches.open(name);
  await Promise.all((await cache.keys()).map((request) => cache.delete(request)));
  await caches.delete(name);
}

/**
 * Deletes the copy of the app's files that the service worker keeps; false when there was none. The
 * worker goes too, so that the next start of the app registers it anew and it fetches them again.
 */
export async function forgetOfflineFiles(): Promise<boolean> {
  if (typeof caches === "undefined") return false;
  const registration = await navigator.serviceWorker?.getRegistration();
  await registration?.unregister();
  const versions = await caches.keys();
  await Promise.all(versions.map(emptyCache));
  return versions.length > 0;
}
