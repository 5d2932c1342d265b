/*
 * Starts the server on a free port with a folder that holds just an index page, and checks status
 * and compression for odd addresses, one after the other, so that each answer also shows that the
 * server outlived the request before.
 */
import { mkdtemp, writeFile } from "node:fs/promises";
import { request } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import { serveFolder } from "./lib/serveFolder.mjs";

test("a malformed address is answered, and the server keeps running", async () => {
  const folder = await mkdtemp(join(tmpdir(), "served-"));
  await writeFile(join(folder, "index.html"), "the app ".repeat(1000));
  const server = await serveFolder(folder, 0);
  const { port } = server.address() as AddressInfo;
  // Uses the plain request function because fetch would resolve the ".." parts before sending.
  const ask = (path: string) =>
    new Promise((resolve) => {
      const headers = { "accept-encoding": "gzip" };
      request({ port, path, headers }, (answer) => {
        // Discards the body, so that the connection isn't held up by unread data.
        answer.resume();
        resolve([answer.statusCode, answer.headers["content-encoding"]]);
      }).end();
    });
  expect(await ask("/%E0%A4%A")).toEqual([400, undefined]);
  expect(await ask("//")).toEqual([400, undefined]);
  expect(await ask("/gone.js")).toEqual([404, undefined]);
  expect(await ask("/../../etc/passwd")).toEqual([200, "gzip"]);
  expect(await ask("/navigate?pinId=1")).toEqual([200, "gzip"]);
  server.close();
});
