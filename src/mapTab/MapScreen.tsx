import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useTrailMapUserLocation } from "@/location/useUserLocation";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";
import { useAppStore } from "@/store/appStore";
import { FadeTab } from "@/ui/layout/FadeTab";

export function MapScreen() {
  const { userLocation, userAccuracyM } = useTrailMapUserLocation();
  const pins = useAppStore((state) => state.pins);
  const [size, setSize] = useState<{ width: number; height: number } | null>(null);
  return (
    <FadeTab>
      <View style={styles.fill} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
        {size && (
          <TrailMapView
            {...size}
            borderRadius={0}
            userLocation={userLocation}
            userAccuracyM={userAccuracyM}
            headingIndicator
            frameUser
            fitContent={pins}
          />
        )}
      </View>
    </FadeTab>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
