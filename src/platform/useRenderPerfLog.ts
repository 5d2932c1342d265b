import { useEffect, useRef } from "react";
import { isPerfLogEnabled, perfLog } from "./perfLog";

const LOG_AFTER_RENDERS = 10;
const LOG_AFTER_MS = 2000;

/** Counts a component's renders, and logs the count periodically while the log is on. */
export function useRenderPerfLog(name: string): void {
  const state = useRef({ count: 0, seenAt: 0, loggedAt: 0 });
  useEffect(() => {
    const it = state.current;
    it.count += 1;
    if (!isPerfLogEnabled()) return;
    const now = Date.now();
    const msSinceLast = it.seenAt === 0 ? -1 : now - it.seenAt;
    it.seenAt = now;
    if (it.count % LOG_AFTER_RENDERS !== 0 && now - it.loggedAt < LOG_AFTER_MS) return;
    it.loggedAt = now;
    perfLog("RENDER", name, { count: it.count, msSinceLast });
  });
}
