/*
 * Shows a member on the mini map together with the user's pins nearby. The member is passed as a
 * pin with avatar details beside it, and a counter tells the map when to frame the scene anew.
 */
import { useState } from "react";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { MiniMap } from "@/map/mini/MiniMap";
import { PinMarkers } from "@/map/pins/PinMarkers";
import type { RallyMember } from "@/rally/core/records";
import type { Pin } from "@/store/types";

interface Props {
  place: LatLng;
  member: RallyMember;
  name: string;
  accuracyM: number | null;
  isLastKnown: boolean;
  userLocation: LatLng | null;
  /** The user's pins near the member. */
  pins: readonly Pin[];
  label: string | undefined;
  maxHeight: number;
}

const REFRAME_M = 50;

/** Increases whenever the member has moved by 50 m, so that the map frames them again. */
function useReframeCount(place: LatLng): number {
  // Holds the place of the last framing, not the previous position, so small steps add up. Moving
  // 20 m three times in one direction gives 20, 40 and 60 m; the third step raises the count from
  // 0 to 1, and measuring starts again from there.
  const [framed, setFramed] = useState({ place, count: 0 });
  // The state is set during rendering. The render that follows measures a distance of 0 and
  // therefore stops.
  if (distanceBetween(place, framed.place) >= REFRAME_M) {
    setFramed({ place, count: framed.count + 1 });
  }
  return framed.count;
}

/** The mini map of the member sheet. */
export function MemberMap({ place, member, name, pins, label, ...props }: Props) {
  const reframeKey = useReframeCount(place);
  // Id, category and creation time are constants that only complete the pin's shape. The photo,
  // icon and dimming travel in separate props.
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
      <PinMarkers pins={pins} />
    </MiniMap>
  );
}
