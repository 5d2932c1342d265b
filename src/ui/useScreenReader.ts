import { useEffect, useState } from "react";
import { watchScreenReader } from "@/platform/screenReader";

export function useScreenReader(): boolean {
  const [running, setRunning] = useState(false);
  useEffect(() => watchScreenReader(setRunning), []);
  return running;
}
