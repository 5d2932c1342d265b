/**
 * Keeps the app's own files, so that it opens without a network. `scripts/make-offline.mjs` puts the
 * list of them, and a name for this version, in place of the two below: a browser that finds another
 * text here fetches the new files beside the old ones, and forgets those once no page needs them.
 */
const FILES = ["/"];
const VERSION = "development";

/** On a mountain a network may be there by name alone. */
const PATIENCE_MS = 3000;
/** Such a file never changes: another content has another name. */
const isNamedByContent = (path) => /[.-][0-9a-f]{32}\./.test(path);

async function keepFiles() {
  const cache = await caches.open(VERSION);
  const requests = FILES.map(
    (path) => new Request(path, { cache: isNamedByContent(path) ? "default" : "reload" }),
  );
  await cache.addAll(requests);
}

async function forgetOtherVersions() {
  for (const name of await caches.keys()) if (name !== VERSION) await caches.delete(name);
}

/** The newest, unless that takes too long: then what this version has kept. */
async function newest(request, path) {
  const kept = await (await caches.open(VERSION)).match(path);
  if (!kept) return fetch(request);
  const patience = new Promise((resolve) => setTimeout(resolve, PATIENCE_MS, kept));
  return Promise.race([fetch(request).catch(() => kept), patience]);
}

/** Takes over the page of a first visit too: who loses the network then has yet to open the map. */
async function begin() {
  await forgetOtherVersions();
  await self.clients.claim();
}

self.addEventListener("install", (event) => event.waitUntil(keepFiles()));
self.addEventListener("activate", (event) => event.waitUntil(begin()));
self.addEventListener("fetch", (event) => {
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  if (origin !== location.origin || request.method !== "GET") return;
  // Every address without a file is a screen of the app.
  if (request.mode === "navigate") event.respondWith(newest(request, "/"));
  else if (isNamedByContent(pathname)) {
    event.respondWith(caches.match(pathname).then((kept) => kept ?? fetch(request)));
  } else if (FILES.includes(pathname)) event.respondWith(newest(request, pathname));
});
