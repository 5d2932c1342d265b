/**
 * Deletes the copy of the app's files that the service worker keeps; false when there was none. The
 * worker goes too, so that the next start of the app registers it anew and it fetches them again.
 */
export async function forgetOfflineFiles(): Promise<boolean> {
  if (typeof caches === "undefined") return false;
  const versions = await caches.keys();
  await Promise.all(versions.map((version) => caches.delete(version)));
  const registration = await navigator.serviceWorker?.getRegistration();
  await registration?.unregister();
  return versions.length > 0;
}
