import { type ChildProcess, spawn } from "node:child_process";
import { readFile, rm } from "node:fs/promises";
import { join } from "node:path";
import { setTimeout as wait } from "node:timers/promises";
import { type Browser, chromium, test } from "@playwright/test";

export interface OwnBrowser {
  browser: Browser;
  /** Kills all processes of the browser. */
  kill: () => Promise<void>;
}

/** Starts a browser that can be killed from outside, with its profile in the folder. */
export async function launch(folder: string): Promise<OwnBrowser> {
  const portFile = join(folder, "DevToolsActivePort");
  await rm(portFile, { force: true });
  const { executablePath, args = [] } = test.info().project.use.launchOptions!;
  const own = ["--headless=new", "--no-sandbox", "--no-first-run", "--remote-debugging-port=0"];
  const child = spawn(
    executablePath!,
    [...args, ...own, "--window-size=390,844", `--user-data-dir=${folder}`, "about:blank"],
    { detached: true, stdio: "ignore" },
  );
  for (;;) {
    const port = (await readFile(portFile, "utf8").catch(() => "")).split("\n")[0];
    if (port) {
      const browser = await chromium.connectOverCDP(`http://localhost:${port}`);
      return { browser, kill: () => killBrowser(child, browser) };
    }
    await wait(50);
  }
}

async function killBrowser(child: ChildProcess, browser: Browser): Promise<void> {
  const exited = new Promise((resolve) => child.once("exit", resolve));
  // Waits until Playwright has noticed the end of the browser, or the next test would fail.
  const disconnected = new Promise((resolve) => browser.once("disconnected", resolve));
  if (process.platform === "win32") spawn("taskkill", ["/pid", `${child.pid}`, "/T", "/F"]);
  else process.kill(-child.pid!, "SIGKILL");
  await Promise.all([exited, disconnected]);
}
