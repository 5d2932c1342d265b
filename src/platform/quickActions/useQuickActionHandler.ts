import { useEffect, useEffectEvent } from "react";
import { quickActions } from "@/platform/quickActions";

/** Calls the handler with the id of each selected launcher shortcut. */
export function useQuickActionHandler(handler: (id: string) => void): void {
  const handle = useEffectEvent(handler);
  useEffect(() => quickActions.onShortcut((id) => handle(id)), []);
}
