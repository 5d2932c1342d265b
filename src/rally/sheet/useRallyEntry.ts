/*
 * Connects the join field and the buttons to the operations that start, join and leave a rally.
 * Each operation goes through one runner, which marks it as running, drops the previous problem
 * and ends the busy state whether the work succeeds or fails. A problem is kept as a text key
 * together with its operation, so a failed start can be told from a failed join.
 */
import { useState } from "react";
import { type TextKey, useT } from "@/i18n";
import { normalizeRallyCode } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import { codeFieldText } from "./codeField";

const loadEntry = () => import("./rallyEntry");

type Operation = "start" | "join" | "leave";

const JOIN_ERRORS = {
  "not-found": "rally.joinNotFound",
  expired: "rally.joinExpired",
  "no-auth": "rally.joinError",
  error: "rally.joinError",
} as const satisfies Record<string, TextKey>;

/** State of the rally sheet, kept while it is closed: the join field, the running operation and its error. */
export function useRallyEntry() {
  const t = useT();
  const [code, setCode] = useState("");
  const [running, setRunning] = useState<Operation | null>(null);
  const [problem, setProblem] = useState<{ of: "start" | "join"; text: TextKey } | null>(null);

  async function run(operation: Operation, work: () => Promise<void>): Promise<void> {
    setRunning(operation);
    setProblem(null);
    // Without this catch, a rejection would skip the reset below and leave the sheet busy.
    await work().catch((error: unknown) => console.warn("[rally] entry failed:", error));
    setRunning(null);
  }

  return {
    code,
    isBusy: running !== null,
    isStarting: running === "start",
    problem,
    forgetProblem: () => setProblem(null),
    changeCode(text: string) {
      // The updater form receives the latest text, which a full field needs in order to refuse
      // further letters.
      setCode((before) => codeFieldText(text, before));
      setProblem(null);
    },

    start(durationMs: number) {
      const firstName = useAppStore.getState().backupProfileName?.trim().split(/\s+/)[0];
      const name = firstName
        ? t("rally.defaultName", { name: firstName })
        : t("rally.defaultNameFallback");
      const startNow = async () => (await loadEntry()).startRally(name, durationMs);
      // A rejection becomes a visible problem here, before the runner's catch could merely log it.
      // A result of false, when nobody has signed in, shows nothing.
      void run("start", () =>
        startNow().then(
          () => {},
          () => setProblem({ of: "start", text: "rally.startError" }),
        ),
      );
    },

    /** Takes typed, pasted or scanned text. */
    join(text: string) {
      const rallyCode = normalizeRallyCode(text);
      if (rallyCode === "") return setProblem({ of: "join", text: "rally.joinNotFound" });
      setCode(rallyCode.toUpperCase());
      void run("join", async () => {
        // A failed load of the module and a rejected join both end as "error", so each outcome
        // below has a text.
        const outcome = await loadEntry()
          .then(({ enterRally }) => enterRally(rallyCode))
          .catch(() => "error" as const);
        // Only success empties the field. After "not-signed-in" the code stays, without a message,
        // ready for another press.
        if (outcome === "joined") setCode("");
        else if (outcome !== "not-signed-in") {
          setProblem({ of: "join", text: JOIN_ERRORS[outcome] });
        }
      });
    },

    leave: () => run("leave", async () => (await loadEntry()).leaveActiveRally()),
  };
}

export type RallyEntry = ReturnType<typeof useRallyEntry>;
