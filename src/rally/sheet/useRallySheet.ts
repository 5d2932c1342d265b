/*
 * Keeps the join text and the errors of starting and joining, and passes each press to an
 * operation that is loaded on demand. Expected refusals come back as result strings and are turned
 * into text keys by the work itself, while rejections reach the runner, which logs them and calls
 * the operation's own error callback. Either way the runner ends the busy state last.
 */
import { useState } from "react";
import type { TextKey } from "@/i18n";
import { reasonOf } from "@/lib/reasonOf";
import { normalizeRallyCode } from "@/rules/rally";
import { codeFieldText } from "./codeField";

const loadOperations = () => import("./rallyOperations");

const NO_LOCATION = "navigate.error.deniedTitle";
const JOIN_ERRORS = {
  "not-found": "rally.joinNotFound",
  expired: "rally.joinExpired",
  "no-location": NO_LOCATION,
  "no-auth": "cloudBackup.signInError",
  error: "rally.joinError",
} as const satisfies Record<string, TextKey>;

/** State of the rally sheet, kept while it is closed: the join field, the running operation and its error. */
export function useRallySheet() {
  const [code, setCode] = useState("");
  const [running, setRunning] = useState<"start" | "join" | "leave" | null>(null);
  const [startError, setStartError] = useState<TextKey | null>(null);
  const [joinError, setJoinError] = useState<TextKey | null>(null);

  function clearErrors(): void {
    setStartError(null);
    setJoinError(null);
  }

  async function run(
    operation: typeof running,
    work: () => Promise<void>,
    showError = () => {},
  ): Promise<void> {
    setRunning(operation);
    // Cleared before the work begins, so that an error set by the work itself, such as a missing
    // permission, is still there when the run ends.
    clearErrors();
    await work().catch((error: unknown) => {
      console.warn(`[rally] ${operation} failed:`, reasonOf(error));
      showError();
    });
    setRunning(null);
  }

  return {
    code,
    isBusy: running !== null,
    isStarting: running === "start",
    isJoining: running === "join",
    startError,
    joinError,
    clearErrors,
    changeCode(text: string) {
      setCode((before) => codeFieldText(text, before));
      clearErrors();
    },

    start(durationMs: number) {
      const work = async () => {
        const result = await (await loadOperations()).startRally(durationMs);
        // The other results need no text: "started" is a success, and "not-signed-in" leaves the
        // sheet as it was.
        if (result === "no-location") setStartError(NO_LOCATION);
      };
      void run("start", work, () => setStartError("rally.startError"));
    },

    /** Takes typed, pasted or scanned text. */
    join(text: string) {
      // The runner clears errors too, but text without a code returns before reaching it, and an
      // old start error would remain beside the new one.
      clearErrors();
      const rallyCode = normalizeRallyCode(text);
      if (rallyCode === "") return setJoinError("rally.joinNotFound");
      // Of a pasted invitation, the field then shows just the code that is being joined.
      setCode(rallyCode.toUpperCase());
      const work = async () => {
        const result = await (await loadOperations()).signInAndJoin(rallyCode);
        if (result === "joined") setCode("");
        else if (result !== "not-signed-in") setJoinError(JOIN_ERRORS[result]);
      };
      void run("join", work, () => setJoinError("rally.joinError"));
    },

    // No error callback is passed, so a failure to leave is logged and shows no text.
    leave: () => run("leave", async () => (await loadOperations()).leaveActiveRally()),
  };
}

export type RallySheetState = ReturnType<typeof useRallySheet>;
