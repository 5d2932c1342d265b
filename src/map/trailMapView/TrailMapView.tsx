import { StyleSheet, View } from "react-native";
import { MapLibreImages } from "@/map/style/MapLibreImages";
import { useMapStyleSpec } from "@/map/style/mapStyle";
import { Camera, GeoJSONSource, Layer, MapView } from "@/platform/map";
import type { LngLat } from "@/platform/map/types";
import { useM3Colors } from "@/theme/ThemeContext";
import type { TrailMapViewProps } from "./types";

const USER_ZOOM = 15;

/** The app's one map of a place and the way to it. */
export function TrailMapView({
  width,
  height,
  borderRadius = 16,
  inScrollView = false,
  userLocation,
  children,
}: TrailMapViewProps) {
  const colors = useM3Colors();
  const mapStyle = useMapStyleSpec();
  const user: LngLat | null = userLocation ? [userLocation.longitude, userLocation.latitude] : null;
  return (
    <View
      style={[styles.frame, { width, height, borderRadius, backgroundColor: colors.background }]}
    >
      <MapView mapStyle={mapStyle} androidView={inScrollView ? "texture" : "surface"}>
        <MapLibreImages />
        <Camera {...(user && { center: user, zoom: USER_ZOOM })} />
        {children}
        {user && (
          <GeoJSONSource id="pm-user" data={{ type: "Point", coordinates: user }}>
            <Layer
              id="pm-user-dot"
              type="circle"
              paint={{
                "circle-radius": 6,
                "circle-color": colors.primary,
                "circle-stroke-width": 2,
                "circle-stroke-color": colors.background,
              }}
            />
          </GeoJSONSource>
        )}
      </MapView>
    </View>
  );
}

const styles = StyleSheet.create({ frame: { overflow: "hidden" } });
