import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { Text } from "@/ui/text/Text";
import { agoText } from "./positionAge";
import { useAgeClock } from "./useAgeClock";
import { useAskState } from "./useAskState";
import { useLastKnown } from "./useLastKnown";

const JUST_NOW_MS = 10_000;
const TEXT_SIZE = 14;
/** Stands for the value while a sentence is cut around it: word order follows the language. */
const MARKER = "\u0000";

interface Props {
  /** When the position was taken. */
  at: number;
  color: string;
  valueColor?: string;
  /** When the other phone is known to have been asked for newer positions. */
  askedAt?: number | null;
  /** A request that counts only once the position is the last known one. */
  staleAskedAt?: number | null;
  /** Whose position it is; without one nothing is said about requests. */
  name?: string;
}

/** How old the position of somebody is to whom the way leads. */
export function LiveTargetFreshness({
  at,
  color,
  valueColor = color,
  askedAt = null,
  staleAskedAt = null,
  name,
}: Props) {
  const t = useT();
  const { error } = useM3Colors();
  // A picture is the same whenever it is taken.
  const now = useAgeClock(useAppStore((state) => state.activeFixture === null));
  const isLastKnown = useLastKnown([at])(at);
  const state = useAskState(at, askedAt ?? (isLastKnown ? staleAskedAt : null));
  const ask = name === undefined ? null : state;
  const isAsking = ask === "asking";

  const [before, after] = t(isLastKnown ? "rally.lastKnownAgo" : "rally.updatedAgo", {
    value: MARKER,
  }).split(MARKER);
  return (
    <View style={styles.lines}>
      <Text numberOfLines={1} style={[styles.text, { color }]}>
        {!isLastKnown && now - at < JUST_NOW_MS ? (
          t("rally.updatedJustNow")
        ) : (
          <>
            {before}
            <Text style={[styles.value, { color: valueColor }]}>{agoText(now - at, t)}</Text>
            {after}
          </>
        )}
      </Text>
      {ask && (
        <View style={styles.ask}>
          {isAsking && <M3Spinner size={TEXT_SIZE} strokeWidth={2.2} color={color} />}
          <Text numberOfLines={1} style={[styles.text, { color: isAsking ? color : error }]}>
            {isAsking ? t("rally.locating") : t("rally.notResponding", { name })}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  lines: { gap: 2 },
  text: { flexShrink: 1, fontFamily: Fonts.regular, fontSize: TEXT_SIZE },
  value: { fontFamily: Fonts.medium },
  ask: { flexDirection: "row", alignItems: "center", gap: 7 },
});
