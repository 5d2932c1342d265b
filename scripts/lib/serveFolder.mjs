import { readFile, stat } from "node:fs/promises";
import { createServer } from "node:http";
import { extname, join, normalize, resolve, sep } from "node:path";
import { promisify } from "node:util";
import { gzip } from "node:zlib";

const TYPES = {
  ".html": "text/html; charset=utf-8",
  ".js": "text/javascript",
  ".css": "text/css",
  ".json": "application/json",
  ".png": "image/png",
  ".jpg": "image/jpeg",
  ".svg": "image/svg+xml",
  ".ttf": "font/ttf",
  ".woff2": "font/woff2",
  ".ico": "image/x-icon",
  ".wasm": "application/wasm",
};
/** File types worth compressing. */
const COMPRESSED = [".html", ".js", ".css", ".json", ".svg", ".ttf", ".wasm"];

const compress = promisify(gzip);

/** Serves a folder on a port, or on any free one for port 0. */
export function serveFolder(name, port) {
  const folder = resolve(name);
  /** Compressed files by path, with their modification time. */
  const compressed = new Map();

  /** Finds the file for an address. Paths without a file are screens of the app. */
  async function find(url) {
    const path = normalize(decodeURIComponent(new URL(url, "http://localhost").pathname));
    const file = join(folder, path);
    const found = file.startsWith(folder + sep) && (await stat(file).catch(() => null));
    if (found && found.isFile()) return file;
    if (extname(path) !== "") throw new Error(`No ${path}`);
    return join(folder, "index.html");
  }

  async function compressOnce(file) {
    const { mtimeMs } = await stat(file);
    if (compressed.get(file)?.mtimeMs !== mtimeMs) {
      compressed.set(file, { mtimeMs, body: readFile(file).then((content) => compress(content)) });
    }
    return compressed.get(file).body;
  }

  async function answer(request, response) {
    const file = await find(request.url);
    const type = extname(file);
    const headers = { "content-type": TYPES[type] ?? "application/octet-stream" };
    const isCompressed =
      COMPRESSED.includes(type) && /\bgzip\b/.test(request.headers["accept-encoding"] ?? "");
    const body = await (isCompressed ? compressOnce(file) : readFile(file));
    response.writeHead(200, isCompressed ? { ...headers, "content-encoding": "gzip" } : headers);
    response.end(body);
  }

  const server = createServer((request, response) => {
    answer(request, response).catch((error) => {
      // 400 for a malformed address, 404 for a file that a new build has removed.
      const status = error instanceof URIError || error instanceof TypeError ? 400 : 404;
      response.writeHead(status, { "content-type": "text/plain" }).end("There is nothing here.");
    });
  });
  return new Promise((listening) => server.listen(port, () => listening(server)));
}
