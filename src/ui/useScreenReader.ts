import { useEffect, useState } from "react";
import { TELLS_WHETHER_RUNNING, watchScreenReader } from "@/platform/screenReader";

export function useScreenReader(): boolean {
  const [running, setRunning] = useState(false);
  useEffect(() => watchScreenReader(setRunning), []);
  return running;
}

/** Whether a screen reader may be running; also true if the platform can't tell. */
export function useMayBeReadAloud(): boolean {
  return useScreenReader() || !TELLS_WHETHER_RUNNING;
}
