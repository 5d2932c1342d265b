import { StyleSheet, View } from "react-native";
import { entryOf } from "@/lib/entryOf";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { MiniMap } from "@/map/mini/MiniMap";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { ElevationCharts } from "@/trails/charts/ElevationCharts";
import { TrailStats } from "@/trails/stats/TrailStats";
import { useUnits } from "@/ui/useUnits";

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
  return (
    <View style={styles.column}>
      {trail && <TrailStats trail={trail} unitSystem={system} />}
      <MiniMap
        pin={pin}
        pinCategory={pinCategory ?? pin.category}
        trail={trail}
        userLocation={userLocation}
      />
      {trail && hasHeights && <ElevationCharts trail={trail} />}
    </View>
  );
}

const styles = StyleSheet.create({ column: { alignSelf: "stretch", gap: 12 } });
