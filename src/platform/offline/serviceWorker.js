/**
 * Caches the app's own files, so that it opens offline. `scripts/make-offline.mjs` replaces the two
 * constants below with the list of files and a version name. A browser that finds this script
 * changed caches the new files, and deletes the old ones once no page uses them.
 */
const FILES = ["/"];
const VERSION = "development";

/** Network timeout before the cached copy is used; a weak connection may never answer. */
const TIMEOUT_MS = 3000;
/** Whether the name contains a content hash or a version; such a file never changes. */
const isNamedByContent = (path) => /[.-][0-9a-f]{32}\./.test(path) || path.startsWith("/vendor/");

const isPage = (response) => /^text\/html/i.test(response.headers.get("content-type"));
/** False for an error, and for the page that hosts send in place of a missing file. */
const isFile = (response, path) => response.status < 400 && (path === "/" || !isPage(response));

/** The scripts of a build that a response names; none if it isn't a page. */
async function scriptsOf(response) {
  if (!isPage(response)) return [];
  const html = await response.clone().text();
  return html.match(/\/_expo\/[^"'\s>]+\.js/g) ?? [];
}

async function fetchFile(path) {
  // The HTTP cache may already have the file, or the page that the host sent while the file was missing.
  for (const cache of isNamedByContent(path) ? ["default", "reload"] : ["reload"]) {
    const response = await fetch(path, { cache });
    if (isFile(response, path)) return response;
  }
  throw new Error(`The host doesn't have ${path}`);
}

/** Caches all files or none. */
async function cacheFiles() {
  // After a rollback, the cache of this version exists and may be in use: don't delete it.
  const isNew = !(await caches.has(VERSION));
  const cache = await caches.open(VERSION);
  try {
    const page = await fetchFile("/");
    const scripts = await scriptsOf(page);
    if (!scripts.every((path) => FILES.includes(path))) throw new Error("Page of another build");
    const others = FILES.filter((path) => path !== "/");
    await Promise.all(others.map(async (path) => cache.put(path, await fetchFile(path))));
    // The page comes last: after an interrupted install, a cache without it isn't used as a build.
    await cache.put("/", page);
  } catch (error) {
    if (isNew) await caches.delete(VERSION);
    throw error;
  }
}

async function deleteOtherVersions() {
  for (const name of await caches.keys()) if (name !== VERSION) await caches.delete(name);
}

/**
 * The newest cached copy. It can be newer than this worker, which stays in control after an update
 * until all pages are closed.
 */
async function cachedCopy(path) {
  try {
    if (isNamedByContent(path)) return await caches.match(path);
    for (const cacheName of (await caches.keys()).reverse()) {
      if (await caches.match("/", { cacheName })) return await caches.match(path, { cacheName });
    }
  } catch {
    // Safari before 17.2 sometimes can't read its caches: the network answers then.
  }
}

/** Caches the scripts that a page names, unless they are cached. */
async function cacheScripts(page) {
  const cache = await caches.open(VERSION);
  const keep = async (path) => (await cachedCopy(path)) ?? cache.put(path, await fetchFile(path));
  await Promise.all((await scriptsOf(page)).map(keep));
}

/**
 * Fetches the newest version; uses the cached copy after an error or a timeout. A page counts only
 * with its scripts, which can take minutes on a weak connection.
 */
async function newest(request, path) {
  const cached = await cachedCopy(path);
  // Without cache headers, the browser's HTTP cache would answer with the old version for days.
  const response = fetch(request, { cache: "no-cache" });
  if (!cached) return response;
  const timeout = new Promise((resolve) => setTimeout(resolve, TIMEOUT_MS, cached));
  const usable = response.then(async (found) => {
    if (!isFile(found, path)) return cached;
    await cacheScripts(found);
    return found;
  });
  return Promise.race([usable.catch(() => cached), timeout]);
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
    event.respondWith(cachedCopy(pathname).then((cached) => cached ?? fetch(request)));
  } else if (FILES.includes(pathname)) event.respondWith(newest(request, pathname));
});
