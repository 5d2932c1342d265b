/*
 * Shows a round button that calls `onPress`, with a spinner as its icon while `loading` is true.
 * The same flag goes to `RoundControl` as `busy`, which blocks presses, so no second request can
 * start from here meanwhile.
 */
import { ActivityIndicator } from "react-native";
import { useT } from "@/i18n";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { CONTROL_ICON_SIZE, RoundControl } from "./RoundControl";

/** Requests a new route. `useNavigateIssues` shows the result. */
export function RerouteButton({ loading, onPress }: { loading: boolean; onPress: () => void }) {
  const t = useT();
  const { onSecondaryContainer: color } = useM3Colors();
  return (
    <RoundControl accessibilityLabel={t("navigate.reroute")} busy={loading} onPress={onPress}>
      {loading ? (
        <ActivityIndicator size="small" color={color} />
      ) : (
        <FaIcon name="arrows-rotate" size={CONTROL_ICON_SIZE} color={color} />
      )}
    </RoundControl>
  );
}
