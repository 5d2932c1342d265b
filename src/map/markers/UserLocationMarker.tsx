import type { SharedValue } from "react-native-reanimated";
import { ACCURACY_CIRCLE_MIN_M } from "@/geo/trail/trailConstants";
import type { LatLng } from "@/geo/types";
import { useGpsAccuracyM } from "@/location/useUserLocation";
import { useGlide } from "@/map/follow/useGlide";
import { useUserRingColor } from "@/map/style/mapStyle";
import { Marker } from "@/platform/map";
import { ABOVE_PINS } from "./abovePins";
import { AccuracyRing } from "./AccuracyRing";
import { HeadingPuck } from "./HeadingPuck";

interface Props {
  id: string;
  location: LatLng;
  /** Degrees clockwise from the top of the screen; NaN while unknown. */
  heading: SharedValue<number>;
  /** Accuracy of the location; without it that of the current position. */
  accuracyM?: number | null;
}

/** The user's heading puck, with a circle around it when the position is inaccurate. */
export function UserLocationMarker({ id, location, heading, ...props }: Props) {
  const gpsAccuracyM = useGpsAccuracyM(props.accuracyM === undefined);
  const { accuracyM = gpsAccuracyM } = props;
  const color = useUserRingColor();
  const { latitude, longitude } = useGlide(location) ?? location;
  return (
    <>
      {accuracyM !== null && accuracyM > ACCURACY_CIRCLE_MIN_M && (
        <AccuracyRing id={`${id}-accuracy`} center={location} radiusM={accuracyM} color={color} />
      )}
      <Marker id={id} lngLat={[longitude, latitude]} style={ABOVE_PINS}>
        <HeadingPuck heading={heading} />
      </Marker>
    </>
  );
}
