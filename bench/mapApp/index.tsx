import { useState } from "react";
import { useWindowDimensions, View } from "react-native";
import { useSharedValue } from "react-native-reanimated";
import { destinationPoint } from "@/geo/geodesy";
import { PinMarkers } from "@/map/pins/PinMarkers";
import { useMapStyleSpec } from "@/map/style/useMapStyleSpec";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";
import type { MapCamera } from "@/map/trailMapView/types";
import { examplePin } from "@/pins/examplePin";
import { Camera, MapView } from "@/platform/map";
import type { LngLat } from "@/platform/map/types";
import type { Trail } from "@/store/types";

const HERE = { latitude: 47.37, longitude: 8.54 };
const CENTER: LngLat = [HERE.longitude, HERE.latitude];
const ZOOM = 13;

/** All over the map as it is first shown. */
const PINS = Array.from({ length: 2000 }, (_, i) =>
  examplePin({
    name: `Pin ${i}`,
    latitude: HERE.latitude + (((i * 31) % 997) / 997 - 0.5) * 0.12,
    longitude: HERE.longitude + (((i * 17) % 991) / 991 - 0.5) * 0.12,
  }),
);

/** Winds across it. */
function longTrail(): Trail {
  let at = destinationPoint(HERE.latitude, HERE.longitude, 225, 2000);
  const points = Array.from({ length: 5000 }, (_, i) => {
    at = destinationPoint(at.latitude, at.longitude, 45 + 80 * Math.sin(i / 40), 3);
    return { ...at, t: i * 3000, accuracy: 5 };
  });
  return { pinId: "a", points, startedAt: 0, endedAt: 15_000_000, intervalM: 3 };
}

/** The same piece of the world, as the app shows it or as the style alone. */
export default function MapBench() {
  const [isBare] = useState(() => location.search === "?bare");
  return isBare ? <BareMap /> : <FullMap />;
}

function BareMap() {
  const style = useMapStyleSpec();
  return (
    <View style={{ flex: 1 }}>
      <MapView mapStyle={style}>
        <Camera center={CENTER} zoom={ZOOM} />
      </MapView>
    </View>
  );
}

function FullMap() {
  const size = useWindowDimensions();
  const camera = useSharedValue<MapCamera | null>(null);
  const [trail] = useState(longTrail);
  return (
    <TrailMapView
      width={size.width}
      height={size.height}
      trail={trail}
      routeDestination="start"
      userLocation={HERE}
      userAccuracyM={20}
      headingIndicator
      cameraShared={camera}
    >
      <PinMarkers pins={PINS} camera={camera} size={size} />
    </TrailMapView>
  );
}
