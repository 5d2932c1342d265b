import { afterInteractions } from "@/ui/afterInteractions";

const FIRST_PRESS_MS = 1500;

/**
 * Runs a task once the first screen has been drawn and had time for a press, which the task would
 * delay. Returns a function that cancels it.
 */
export function afterStart(task: () => void): () => void {
  let stop = () => {};
  const timer = setTimeout(() => (stop = afterInteractions(task)), FIRST_PRESS_MS);
  return () => {
    clearTimeout(timer);
    stop();
  };
}
