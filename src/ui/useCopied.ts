/*
 * Sets a flag on `confirm` and clears it with a timer kept in a ref.
 */
import { useEffect, useRef, useState } from "react";

const COPIED_MS = 1500;

/** True for a moment after something has been copied. */
export function useCopied(): [copied: boolean, confirm: () => void] {
  const [copied, setCopied] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  function confirm() {
    setCopied(true);
    // Copying again restarts the time; otherwise the earlier timer would end it too soon.
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setCopied(false), COPIED_MS);
  }
  return [copied, confirm];
}
