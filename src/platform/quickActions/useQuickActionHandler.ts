import { useEffect, useEffectEvent } from "react";
import { quickActions } from "@/platform/quickActions";

/** The launch shortcut is delivered once per process, even if the screen mounts again. */
let launchDelivered = false;

/** Calls the handler with the id of each selected launcher shortcut. */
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
