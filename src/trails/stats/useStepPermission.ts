/*
 * Gives a component the phone's step permission and a way to ask for it. The state is probed on
 * mount and again whenever the app becomes active, and a request writes its answer into the same
 * state.
 */
import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";
import {
  isStepCounterAvailable,
  readStepPermission,
  requestStepPermission,
  type StepPermission,
} from "@/platform/steps";

/** Null until the phone has answered, and for one that counts no steps. */
export function useStepPermission() {
  const [permission, setPermission] = useState<StepPermission | null>(null);
  const [justGranted, setJustGranted] = useState(false);
  useEffect(() => {
    // An answer may arrive after the component has unmounted; it is then dropped.
    let isGone = false;
    async function probe() {
      const answer = (await isStepCounterAvailable()) ? await readStepPermission() : null;
      if (!isGone) setPermission(answer);
    }
    void probe();
    // The phone's settings lie outside the app.
    const stop = onAppStateChange((state) => {
      if (state === "active") void probe();
    });
    return () => {
      isGone = true;
      stop();
    };
  }, []);

  async function request(): Promise<void> {
    const answer = await requestStepPermission();
    setPermission(answer);
    // Set by a grant through this request, not by one that a probe finds, and never reset while
    // the component is mounted.
    if (answer.granted) setJustGranted(true);
  }
  return { permission, justGranted, request };
}
