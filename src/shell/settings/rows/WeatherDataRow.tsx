import { StyleSheet } from "react-native";
import { WEATHER_CREDITS_URL } from "@/platform/buildSettings";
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

/** Leads to the sources of the weather that was shown last. */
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
        void openLink(lastWeather?.result.attributionURL || WEATHER_CREDITS_URL);
      }}
    />
  );
}

/** The provider's mark, in the colour that it asks for. */
function AppleWeatherMark() {
  const { nightMode, dark, primary } = useM3Colors();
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
