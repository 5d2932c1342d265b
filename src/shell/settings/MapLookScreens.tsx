import { StyleSheet } from "react-native";
import { type TextKey, useT } from "@/i18n";
import { useTrailMapUserLocation } from "@/location/useUserLocation";
import { MiniMap } from "@/map/mini/MiniMap";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { SegmentedControl } from "@/ui/choice/SegmentedControl";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Paragraph } from "./ChoiceScreen";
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
  const { userLocation } = useTrailMapUserLocation();
  const segments = (Object.keys(choices) as Value[]).map((choice) => ({
    value: choice,
    label: t(choices[choice].label),
    icon: choices[choice].icon,
  }));
  return (
    <ScrollingSubScreen title={t(title)} style={styles.content} bottomRoom={160}>
      {subtitle && <Paragraph text={t(subtitle)} />}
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
        mapAccessibilityLabel={t("settings.mapStylePreviewA11y")}
      />
    </ScrollingSubScreen>
  );
}

const styles = StyleSheet.create({
  content: { paddingTop: 4, paddingHorizontal: SETTINGS_GUTTER, gap: 20 },
});
