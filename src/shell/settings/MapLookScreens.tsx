/*
 * Two settings screens for the look of the map, both drawn by one generic component. Each screen
 * passes it a list of choices, the matching labels and icons, and the current value and setter
 * from the app store. Picking a segment calls the setter, and the changed store value comes back
 * as the selected segment. The preview map below gets no look as a prop, so it isn't driven by the
 * value passed to the control.
 */
import { StyleSheet } from "react-native";
import { type TextKey, useT } from "@/i18n";
import { useTrailMapUserLocation } from "@/location/useUserLocation";
import { MiniMap } from "@/map/mini/MiniMap";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { SegmentedControl } from "@/ui/choice/SegmentedControl";
import type { GlyphName } from "@/ui/icons/FaIcon";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Paragraph } from "./ChoiceScreen";
import {
  MAP_BASEMAP_CYCLE,
  MAP_BASEMAP_ICON,
  MAP_BASEMAP_LABEL_KEY,
  MAP_STYLE_CYCLE,
  MAP_STYLE_ICON,
  MAP_STYLE_LABEL_KEY,
} from "./mapLooks";

/**
 * The store hooks run while the props are built, so they must stay unconditional like hooks at the
 * top of the body. Moving one behind a condition would break React's hook order.
 */
export function MapStyleScreen() {
  return (
    <MapLookScreen
      title="settings.mapStyle"
      subtitle="settings.mapStyleSubtitle"
      cycle={MAP_STYLE_CYCLE}
      labelKeys={MAP_STYLE_LABEL_KEY}
      icons={MAP_STYLE_ICON}
      value={useAppStore((state) => state.mapStylePreference)}
      onChange={useAppStore((state) => state.setMapStylePreference)}
    />
  );
}

/**
 * Passes no subtitle, so the shared screen leaves out the paragraph above the control.
 */
export function MapBasemapScreen() {
  return (
    <MapLookScreen
      title="settings.mapBasemap"
      cycle={MAP_BASEMAP_CYCLE}
      labelKeys={MAP_BASEMAP_LABEL_KEY}
      icons={MAP_BASEMAP_ICON}
      value={useAppStore((state) => state.mapBasemap)}
      onChange={useAppStore((state) => state.setMapBasemap)}
    />
  );
}

/**
 * `Value` ties the props together: a value added to the union fails to compile until it has both a
 * label and an icon.
 */
interface Props<Value extends string> {
  title: TextKey;
  subtitle?: TextKey;
  /**
   * The order here is the order of the segments on screen.
   */
  cycle: readonly Value[];
  labelKeys: Readonly<Record<Value, TextKey>>;
  icons: Readonly<Record<Value, GlyphName>>;
  value: Value;
  onChange: (value: Value) => void;
}

/** One map setting, with a map that shows the result. */
function MapLookScreen<Value extends string>({
  title,
  subtitle,
  cycle,
  labelKeys,
  icons,
  value,
  onChange,
}: Props<Value>) {
  const t = useT();
  const colors = useM3Colors();
  const { userLocation } = useTrailMapUserLocation();
  // Labels are translated during render rather than stored, so they follow the current `t`.
  const segments = cycle.map((choice) => ({
    value: choice,
    label: t(labelKeys[choice]),
    icon: icons[choice],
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
