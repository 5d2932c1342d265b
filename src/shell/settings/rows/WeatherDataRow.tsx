/*
 * Draws the settings row that credits the weather provider and, on a press, opens the page for
 * that credit. The handler reads the store at press time and not during render, so a new weather
 * result doesn't redraw the row. The logo mark takes its colour from the theme and fills the
 * trailing place of the row.
 */
import { StyleSheet } from "react-native";
import { FALLBACK_LEGAL_URL } from "@/platform/buildSettings";
import { openLink } from "@/platform/links";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import type { LiveRowProps } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { Text } from "@/ui/text/Text";

const PROVIDER = "Apple Weather";

/** Opens the attribution page of the last weather result. */
export function WeatherDataRow({ label, position }: LiveRowProps) {
  return (
    <SettingsRow
      label={label}
      icon="cloud-sun"
      iconStyle="solid"
      position={position}
      trailingNode={<AppleWeatherMark />}
      accessibilityLabel={`${label} · ${PROVIDER}`}
      onPress={() => {
        const { lastWeather } = useAppStore.getState();
        // The fallback covers a store without a weather result as well as a result without an
        // address; `||` also catches an empty address, which `??` would let through.
        void openLink(lastWeather?.result.attributionURL || FALLBACK_LEGAL_URL);
      }}
    />
  );
}

/** Logo of the weather provider, in the colours that it requires. */
function AppleWeatherMark() {
  const { nightMode, dark, primary } = useM3Colors();
  // Night mode is tested first and so wins over a dark theme: with both on, the mark is drawn in
  // `primary` and not in white.
  const color = nightMode ? primary : dark ? "#FFFFFF" : "#000000";
  return (
    <LeftToRight role="img" aria-label={PROVIDER} style={styles.mark}>
      <FaIcon name="apple" size={16} color={color} brand />
      <Text allowFontScaling={false} style={[styles.name, { color }]}>
        Weather
      </Text>
    </LeftToRight>
  );
}

const styles = StyleSheet.create({
  mark: { flexDirection: "row", alignItems: "center", gap: 4 },
  name: { fontFamily: Fonts.medium, fontSize: 17, lineHeight: 22 },
});
