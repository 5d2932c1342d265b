import { StyleSheet } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { type TextKey, useT } from "@/i18n";
import { useTrailMapUserLocation } from "@/location/useUserLocation";
import { MiniMap } from "@/map/mini/MiniMap";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { SegmentedControl } from "@/ui/choice/SegmentedControl";
import { SubScreen } from "@/ui/layout/SubScreen";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { BASEMAPS, type LookChoices, MAP_STYLES } from "./mapLooks";

export function MapStyleScreen() {
  return (
    <MapLookScreen
      title="settings.mapStyle"
      subtitle="settings.mapStyleSubtitle"
      choices={MAP_STYLES}
      value={useAppStore((state) => state.mapStylePreference)}
      onChange={useAppStore((state) => state.setMapStylePreference)}
    />
  );
}

export function MapBasemapScreen() {
  return (
    <MapLookScreen
      title="settings.mapBasemap"
      choices={BASEMAPS}
      value={useAppStore((state) => state.mapBasemap)}
      onChange={useAppStore((state) => state.setMapBasemap)}
    />
  );
}

interface Props<Value extends string> {
  title: TextKey;
  subtitle?: TextKey;
  choices: LookChoices<Value>;
  value: Value;
  onChange: (value: Value) => void;
}

/** A choice of how maps look, and a map that looks so. */
function MapLookScreen<Value extends string>({
  title,
  subtitle,
  choices,
  value,
  onChange,
}: Props<Value>) {
  const t = useT();
  const colors = useM3Colors();
  const { bottom } = useSafeAreaInsets();
  const { scrollY, onScroll } = useScrollEdgeFade();
  const { userLocation } = useTrailMapUserLocation();
  const segments = (Object.keys(choices) as Value[]).map((choice) => ({
    value: choice,
    label: t(choices[choice].label),
    icon: choices[choice].icon,
  }));
  return (
    <SubScreen title={t(title)} scrollY={scrollY}>
      <Animated.ScrollView
        onScroll={onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={[styles.content, { paddingBottom: 160 + bottom }]}
      >
        {subtitle && (
          <Text style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>{t(subtitle)}</Text>
        )}
        <SegmentedControl
          segments={segments}
          value={value}
          onChange={onChange}
          trackColor={colors.surfaceContainerHigh}
          announceSelected
        />
        <MiniMap
          pin={null}
          userLocation={userLocation}
          frameUser
          expandable={false}
          pictureLabel={t("settings.mapStylePreviewA11y")}
        />
      </Animated.ScrollView>
    </SubScreen>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: SETTINGS_GUTTER, gap: 20 },
  subtitle: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
});
