import { type ChildProcess, spawn } from "node:child_process";
import { readFile, rm } from "node:fs/promises";
import { join } from "node:path";
import { setTimeout as wait } from "node:timers/promises";
import { type Browser, chromium, test } from "@playwright/test";

/** A browser of its own: it is to be killed from outside, with all its processes. */
export async function launch(folder: string): Promise<{ process: ChildProcess; browser: Browser }> {
  const portFile = join(folder, "DevToolsActivePort");
  await rm(portFile, { force: true });
  const { executablePath, args = [] } = test.info().project.use.launchOptions!;
  const own = ["--headless=new", "--no-sandbox", "--no-first-run", "--remote-debugging-port=0"];
  const process = spawn(
    executablePath!,
    [...args, ...own, "--window-size=390,844", `--user-data-dir=${folder}`, "about:blank"],
    { detached: true, stdio: "ignore" },
  );
  for (;;) {
    const port = (await readFile(portFile, "utf8").catch(() => "")).split("\n")[0];
    if (port)
      return { process, browser: await chromium.connectOverCDP(`http://localhost:${port}`) };
    await wait(50);
  }
}
