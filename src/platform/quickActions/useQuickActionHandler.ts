import { useEffect, useEffectEvent } from "react";
import { quickActions } from "@/platform/quickActions";

/** The shortcut that started the process is carried out once, however often the screen mounts. */
let launchDelivered = false;

/** Hands every chosen launcher shortcut to the latest handler. */
export function useQuickActionHandler(handler: (id: string) => void): void {
  const handle = useEffectEvent(handler);
  useEffect(() => {
    const launched = launchDelivered ? null : quickActions.launchShortcutId();
    if (launched) {
      launchDelivered = true;
      handle(launched);
    }
    return quickActions.onShortcut((id) => handle(id));
  }, []);
}
