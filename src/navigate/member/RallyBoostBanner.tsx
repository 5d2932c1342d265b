/*
 * Shows a developer banner that switches between "requested" and "confirmed", depending on whether
 * the followed member's `boostedUntil` still lies ahead.
 */
import { StyleSheet, View } from "react-native";
import { useTimeUntil } from "@/location/freshness/useTimeUntil";
import { useAppStore } from "@/store/appStore";
import { BANNER_GAP, StatusBanner } from "@/ui/status/StatusBanner";
import { useFollowedMember } from "./FollowedMember";

/** For developers: whether the member's phone has confirmed faster updates. */
export function RallyBoostBanner({ name }: { name: string }) {
  const isShown = useAppStore((state) => state.devShowRallyBoost);
  const member = useFollowedMember();
  // 0 stands for no boost; it lies before any current time, so the banner says "requested".
  const boostedUntil = member?.boostedUntil ?? 0;
  // Gives the end of the boost while it lies ahead, then Infinity, as there is no later moment to
  // wait for. A boost that has run out reads as "requested" again.
  const now = useTimeUntil((from) => (boostedUntil > from ? boostedUntil : Infinity));
  // Stays below the hooks, which have to run in the same order in each render.
  if (!isShown || !member) return null;
  const isBoosted = boostedUntil > now;
  return (
    <View style={styles.banner}>
      <StatusBanner
        severity="info"
        icon={isBoosted ? "bolt" : "hourglass-half"}
        message={
          isBoosted
            ? `Boost confirmed · ${name} is publishing every 10s`
            : `Boost requested · waiting for ${name} to confirm`
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({ banner: { marginBottom: BANNER_GAP } });
