import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { entryOf } from "@/lib/entryOf";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { MiniMap } from "@/map/mini/MiniMap";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { ElevationCharts } from "@/trails/charts/ElevationCharts";
import { TrailStats } from "@/trails/stats/TrailStats";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { useUnits } from "@/ui/useUnits";

/** Height of a trail's form without its map, which must leave the buttons in sight. */
const REST_HEIGHT = 580;
const MIN_MAP_HEIGHT = 190;

interface Props {
  pin: Pin;
  /** Replaces the pin's own category while another one is being chosen. */
  pinCategory?: string | undefined;
  /** Also shows the trail's elevation chart. */
  hasHeights?: boolean;
}

/** A small map with a pin and its trail. */
export function PinMap({ pin, pinCategory, hasHeights = false }: Props) {
  const trail = useAppStore((state) => entryOf(state.trails, pin.id));
  const { system } = useUnits();
  const userLocation = useDisplayedLocation();
  const window = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const room = Math.max(MIN_MAP_HEIGHT, window.height - top - bottom - REST_HEIGHT);
  const hasCharts = trail && hasHeights;
  return (
    <View style={styles.column}>
      {trail && <TrailStats trail={trail} unitSystem={system} />}
      <MiniMap
        pin={pin}
        pinCategory={pinCategory ?? pin.category}
        trail={trail}
        userLocation={userLocation}
        maxHeight={hasCharts && !isLowWindow(window) ? room : undefined}
      />
      {hasCharts && <ElevationCharts trail={trail} />}
    </View>
  );
}

const styles = StyleSheet.create({ column: { alignSelf: "stretch", gap: 12 } });
