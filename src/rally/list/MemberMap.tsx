import type { LatLng } from "@/geo/types";
import { MiniMap } from "@/map/mini/MiniMap";
import type { RallyMember } from "@/rally/core/records";
import type { Pin } from "@/store/types";
import { NearbyPinMarkers } from "./NearbyPinMarkers";
import { useReframeCount } from "./useReframeCount";

interface Props {
  place: LatLng;
  member: RallyMember;
  name: string;
  accuracyM: number | null;
  isLastKnown: boolean;
  userLocation: LatLng | null;
  /** The user's own, close by. */
  pins: readonly Pin[];
  label: string | undefined;
  maxHeight: number;
}

/** Where somebody is, among the pins that the user knows. */
export function MemberMap({ place, member, name, pins, label, ...props }: Props) {
  const reframeKey = useReframeCount(place);
  const target = {
    ...place,
    id: "member",
    name,
    category: "user",
    photoUri: null,
    createdAt: 0,
    unseen: false,
  };
  return (
    <MiniMap
      pin={target}
      pinAvatarUri={member.photo}
      pinAvatarIcon={member.icon}
      pinAvatarDimmed={props.isLastKnown}
      pinAccuracyM={props.accuracyM}
      userLocation={props.userLocation}
      frameContent={pins}
      fitContent={pins}
      reframeKey={reframeKey}
      maxHeight={props.maxHeight}
      {...(label !== undefined && { mapAccessibilityLabel: label })}
    >
      <NearbyPinMarkers pins={pins} />
    </MiniMap>
  );
}
