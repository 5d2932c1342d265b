import { useEffect } from "react";
import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { useAppStore } from "@/store/appStore";
import { SlidingCoach } from "@/ui/status/SlidingCoach";

/** Whose rally ran out knows that nobody sees them any more. */
export function RallyEndedNotice() {
  const t = useT();
  const message = t("rally.joinExpired");
  useEffect(() => announce(message), [message]);
  return (
    <SlidingCoach
      icon="users"
      iconSolid
      message={message}
      showClose
      onDismiss={() => useAppStore.getState().setHasRallyEnded(false)}
    />
  );
}
