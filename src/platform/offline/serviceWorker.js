/**
 * Caches the app's own files, so that it opens offline. `scripts/make-offline.mjs` replaces the two
 * constants below with the list of files and a version name. A browser that finds this script
 * changed caches the new files, and deletes the old ones once no page uses them.
 */
const FILES = ["/"];
const VERSION = "development";

/** Network timeout before the cached copy is used; a weak connection may never answer. */
const TIMEOUT_MS = 3000;
/** Whether the name contains a content hash; such a file never changes. */
const isNamedByContent = (path) => /[.-][0-9a-f]{32}\./.test(path);

async function cacheFiles() {
  const cache = await caches.open(VERSION);
  const requests = FILES.map(
    (path) => new Request(path, { cache: isNamedByContent(path) ? "default" : "reload" }),
  );
  await cache.addAll(requests);
}

async function deleteOtherVersions() {
  for (const name of await caches.keys()) if (name !== VERSION) await caches.delete(name);
}

/**
 * The newest cached copy. It can be newer than this worker, which stays in control after an update
 * until all pages are closed.
 */
async function newestCopy(path) {
  for (const cacheName of (await caches.keys()).reverse()) {
    const copy = await caches.match(path, { cacheName });
    if (copy) return copy;
  }
}

/** Fetches the newest version; uses the cached copy after an error or a timeout. */
async function newest(request, path) {
  const cached = await newestCopy(path);
  // Without cache headers, the browser's HTTP cache would answer with the old version for days.
  const response = fetch(request, { cache: "no-cache" });
  if (!cached) return response;
  const timeout = new Promise((resolve) => setTimeout(resolve, TIMEOUT_MS, cached));
  const usable = response.then(
    (found) => (found.status < 400 ? found : cached),
    () => cached,
  );
  return Promise.race([usable, timeout]);
}

/**
 * Deletes old caches and takes control of open pages, so that even the first visit works offline.
 */
async function activate() {
  await deleteOtherVersions();
  await self.clients.claim();
}

self.addEventListener("install", (event) => event.waitUntil(cacheFiles()));
self.addEventListener("activate", (event) => event.waitUntil(activate()));
self.addEventListener("fetch", (event) => {
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  if (origin !== location.origin || request.method !== "GET") return;
  // Every page URL is a screen of the app, served from the same file.
  if (request.mode === "navigate") event.respondWith(newest(request, "/"));
  else if (isNamedByContent(pathname)) {
    event.respondWith(caches.match(pathname).then((cached) => cached ?? fetch(request)));
  } else if (FILES.includes(pathname)) event.respondWith(newest(request, pathname));
});
