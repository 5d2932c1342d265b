import { useEffect } from "react";
import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { useAppStore } from "@/store/appStore";
import { SlidingCoach } from "@/ui/status/SlidingCoach";

/** Tells the user that their rally has ended, and with it the sharing of their position. */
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
