/*
 * Renders the map page that the panning benchmarks open, with test data built once when the module
 * loads. The query of the address picks one of four maps, which lie around the same place, so that
 * their frame rates can be compared. The data is calculated without random numbers and is thus the
 * same in each run.
 */
import { useState } from "react";
import { useWindowDimensions, View } from "react-native";
import { destinationPoint } from "@/geo/geodesy";
import { CacheMarkers } from "@/geocaching/map/CacheMarkers";
import type { Geocache } from "@/geocaching/model/geocache";
import { PinMarkers } from "@/map/pins/PinMarkers";
import { useMapStyleSpec } from "@/map/style/mapStyle";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";
import { Camera, MapView } from "@/platform/map";
import type { CameraHandle } from "@/platform/map/types";
import type { RallyMapMember } from "@/rally/map/rallyMapMembers";
import { RallyMemberMarkers } from "@/rally/map/RallyMemberMarkers";
import { examplePin } from "@/store/examplePin";
import type { Trail } from "@/store/types";

/**
 * The rally benchmark starts its walker at the same coordinates, so a change here is needed there
 * too.
 */
const HERE = { latitude: 47.37, longitude: 8.54 };
/**
 * Stays outside the component: React calls a ref function again when it gets a new one, and an
 * inline function would set the camera back on each render. On unmount React passes null.
 */
const showHere = (camera: CameraHandle | null) =>
  camera?.setStop({ center: [HERE.longitude, HERE.latitude], zoom: 13 });

/** Spreads places over the visible part of the map. */
const place = (i: number) => ({
  latitude: HERE.latitude + (((i * 31) % 997) / 997 - 0.5) * 0.12,
  longitude: HERE.longitude + (((i * 17) % 991) / 991 - 0.5) * 0.12,
});
/**
 * No two pins share a place: 997 and 991 are primes, so a pair of coordinates repeats only after
 * 997 × 991 places. Pin 1 lies at latitude 47.37 + (31 / 997 - 0.5) × 0.12, about 47.3137.
 */
const PINS = Array.from({ length: 2000 }, (_, i) => examplePin({ name: `Pin ${i}`, ...place(i) }));

const CACHES = Array.from({ length: 3000 }, (_, i): Geocache => ({
  id: `${i}`,
  uid: `${i}`,
  source: "opencaching",
  code: `${i}`,
  name: `Cache ${i}`,
  ...place(i),
  type: "traditional",
  rawType: "",
  size: "small",
  status: "active",
  difficulty: 1,
  terrain: 1,
  hasFullDetail: false,
  descriptionIsHtml: false,
  fetchedAt: 0,
}));
const PEOPLE = Array.from({ length: 20 }, (_, i): RallyMapMember => ({
  uid: `${i}`,
  name: `Person ${i}`,
  shortName: "Person",
  photo: null,
  icon: "user",
  // Inside the viewport, so that all are drawn.
  ...destinationPoint(HERE.latitude, HERE.longitude, i * 137, 100 + i * 60),
  accuracyM: 20,
  staleLabel: null,
  lastKnown: false,
}));
/** Frames about the same area as the bare map. */
const FRAME = [-1, 1].map((side) => ({
  latitude: HERE.latitude,
  longitude: HERE.longitude + side * 0.03,
}));

/** A winding trail across the map. */
function longTrail(): Trail {
  // Starts in the southwest, since the trail runs northeast on average and so passes through the
  // visible area.
  let at = destinationPoint(HERE.latitude, HERE.longitude, 225, 2000);
  const points = Array.from({ length: 5000 }, (_, i) => {
    // The direction swings between -35 and 125 degrees, once in about 251 points. Each step starts
    // from the previous point, so the 5,000 steps of 3 m add up to 15 km.
    at = destinationPoint(at.latitude, at.longitude, 45 + 80 * Math.sin(i / 40), 3);
    return { ...at, t: i * 3000, accuracy: 5 };
  });
  return { pinId: "a", points, startedAt: 0, endedAt: 15_000_000, intervalM: 3 };
}

/** One area as a bare map, with geocaches, with a rally, or with pins and a trail, chosen by the address. */
export default function MapBench() {
  // Keeps the query of the first render, so that the page shows the same map throughout. An empty
  // or unknown query gives the full map.
  const [wanted] = useState(() => location.search);
  if (wanted === "?bare") return <BareMap />;
  if (wanted === "?rally") return <RallyMap />;
  return wanted === "?caches" ? <CacheMap /> : <FullMap />;
}

/**
 * Uses the platform's map directly, without TrailMapView, so that the cost of our own layers shows
 * in the comparison. It therefore has to set its camera itself.
 */
function BareMap() {
  const style = useMapStyleSpec();
  return (
    <View style={{ flex: 1 }}>
      <MapView accessibilityLabel="Map" mapStyle={style}>
        <Camera ref={showHere} />
      </MapView>
    </View>
  );
}

function CacheMap() {
  const size = useWindowDimensions();
  return (
    <TrailMapView {...size} frameContent={FRAME}>
      <CacheMarkers caches={CACHES} selectedUid={null} onPress={() => {}} />
    </TrailMapView>
  );
}

function RallyMap() {
  const { width, height } = useWindowDimensions();
  return (
    <TrailMapView
      width={width}
      height={height}
      frameContent={FRAME}
      userLocation={HERE}
      headingIndicator
    >
      <RallyMemberMarkers members={PEOPLE} />
    </TrailMapView>
  );
}

function FullMap() {
  const size = useWindowDimensions();
  // Passes the function itself, so that later renders neither build the trail again nor hand the
  // map a new object.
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
    >
      <PinMarkers pins={PINS} />
    </TrailMapView>
  );
}
