import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from "react";
import type { StatusIssue } from "./StatusIssue";
import { type ArrangedStatus, StatusMemory } from "./statusMemory";

/** Settle time of issues that can flicker. */
export const FLICKER_SETTLE_MS = 3000;

interface CollapsibleStatus extends ArrangedStatus {
  collapse: (key: string) => void;
  expandAll: () => void;
}

/** Splits a screen's issues into banners and those collapsed into the status pill. */
export function useCollapsibleStatus(issues: readonly StatusIssue[]): CollapsibleStatus {
  const [memory] = useState(() => new StatusMemory());
  const version = useSyncExternalStore(memory.subscribe, memory.getVersion);
  const { banners, pills } = memory.arrange(issues, version);
  useLayoutEffect(() => memory.observe(issues));
  useEffect(() => () => memory.stop(), [memory]);
  return { banners, pills, collapse: memory.collapse, expandAll: memory.expandAll };
}
