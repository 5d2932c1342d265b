/*
 * Lays out the buttons that belong to a cache's details: navigate, save and, if a handler is
 * given, show on map. It holds no state; the callers pass in the cache's condition and do the work
 * in the callbacks, which lets the screen and the sheet share it.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { type DetailSurface, SIDE_MARGIN } from "./surface";

interface Props {
  /** Its container is gone. */
  archived: boolean;
  /**
   * Changes only the icon and label of the save button. The button stays pressable, so onSave has
   * to cope with a cache that is already saved.
   */
  savedPermanently: boolean;
  onNavigate: () => void;
  onSave: () => void;
  /** Absent while the map is visible. */
  onShowOnMap?: (() => void) | undefined;
  /**
   * Picks the side margin: 20 on a screen, 0 in a sheet, which brings its own.
   */
  surface?: DetailSurface;
}

export function GeocacheDetailActions({
  archived,
  savedPermanently,
  onNavigate,
  onSave,
  onShowOnMap,
  surface = "screen",
}: Props) {
  const t = useT();
  const { primary } = useM3Colors();
  return (
    <View style={[styles.actions, { marginHorizontal: SIDE_MARGIN[surface] }]}>
      <Button
        icon="location-arrow"
        title={t("geocache.navigate")}
        disabled={archived}
        onPress={onNavigate}
      />
      <OutlinedButton
        icon={savedPermanently ? "circle-check" : "thumbtack"}
        label={t(savedPermanently ? "geocache.saved" : "geocache.savePin")}
        color={primary}
        onPress={onSave}
      />
      {onShowOnMap && (
        <OutlinedButton
          icon="map-location-dot"
          label={t("geocache.showOnMap")}
          color={primary}
          onPress={onShowOnMap}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ actions: { gap: 12, paddingTop: 16 } });
