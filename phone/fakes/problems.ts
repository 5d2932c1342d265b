// Errors, which the main thread prints.
import { parentPort } from "node:worker_threads";

export interface Problem {
  message: string;
  stack: string;
  /** What was done last. */
  step: string;
}

let step = "while the app starts";

/** Sets the step that is reported with the problems that follow. */
export const note = (next: string) => void (step = next);

export function report(error: unknown): void {
  const { message = String(error), stack, componentStack } = Object(error);
  // React names the components around an error apart from its stack.
  const problem: Problem = { message, stack: `${stack}\n${componentStack}`, step };
  parentPort?.postMessage({ problem });
}

export function attempt(action: () => void): void {
  try {
    action();
  } catch (error) {
    report(error);
  }
}
