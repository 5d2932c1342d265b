import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { Text } from "@/ui/text/Text";
import { agoValue, JUST_NOW_MS, useAgoParts, useLastKnownParts } from "./ageTexts";
import { useAgeClock } from "./useAgeClock";
import { useAskState } from "./useAskState";
import { useRallyLastKnown } from "./useLastKnown";

const TEXT_SIZE = 14;

interface Props {
  /** Time of the position, in ms since the epoch. */
  at: number;
  color: string;
  valueColor?: string;
  /** Time at which the other phone was asked for a new position. */
  askedAt?: number | null;
  /** Like `askedAt`, but ignored while the position is recent. */
  staleAskedAt?: number | null;
  /** Name of the member; without it, requests are not shown. */
  name?: string;
}

/** Age of a rally member's position, and the state of a request for a new one. */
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
  // Screenshots must not depend on the time.
  const now = useAgeClock(useAppStore((state) => state.activeFixture === null));
  const isLastKnown = useRallyLastKnown(at);
  const state = useAskState(at, askedAt ?? (isLastKnown ? staleAskedAt : null));
  const ask = name === undefined ? null : state;
  const isAsking = ask === "asking";
  const agoParts = useAgoParts();
  const lastKnownParts = useLastKnownParts();
  const [before, after] = isLastKnown ? lastKnownParts : agoParts;
  return (
    <View style={styles.lines}>
      <Text numberOfLines={1} style={[styles.text, { color }]}>
        {!isLastKnown && now - at < JUST_NOW_MS ? (
          t("rally.updatedJustNow")
        ) : (
          <>
            {before}
            <Text style={[styles.value, { color: valueColor }]}>{agoValue(now - at)}</Text>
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
