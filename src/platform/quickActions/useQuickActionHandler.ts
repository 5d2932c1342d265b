import { useEffect, useRef } from "react";
import { quickActions } from "@/platform/quickActions";

/** The shortcut that started the process is carried out once, however often the screen mounts. */
let launchDelivered = false;

/** Hands every chosen launcher shortcut to the latest handler. */
export function useQuickActionHandler(handler: (id: string) => void): void {
  const latest = useRef(handler);
  useEffect(() => {
    latest.current = handler;
  });
  useEffect(() => {
    const launched = launchDelivered ? null : quickActions.launchShortcutId();
    if (launched) {
      launchDelivered = true;
      latest.current(launched);
    }
    return quickActions.onShortcut((id) => latest.current(id));
  }, []);
}
