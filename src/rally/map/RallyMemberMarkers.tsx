/*
 * Draws a marker for each member and, before them, one shared shape with the circles of the less
 * accurate positions. `memo` skips the work while the `members` array stays the same object.
 */
import { memo, useMemo } from "react";
import { ACCURACY_CIRCLE_MIN_M } from "@/geo/trail/trailConstants";
import { AccuracyCircle, circleRing } from "@/map/markers/AccuracyCircle";
import { useUserRingColor } from "@/map/style/mapStyle";
import { MemberMarker } from "./MemberMarker";
import type { RallyMapMember } from "./rallyMapMembers";

interface Props {
  members: readonly RallyMapMember[];
}

/** The other rally members on a map, with the accuracy circles of their positions. */
export const RallyMemberMarkers = memo(function RallyMemberMarkers({ members }: Props) {
  return (
    <>
      <Accuracies members={members} />
      {members.map((member) => (
        <MemberMarker key={member.uid} member={member} />
      ))}
    </>
  );
});

function Accuracies({ members }: Props) {
  const color = useUserRingColor();
  const data = useMemo((): GeoJSON.MultiPolygon => {
    // `flatMap` removes the outer brackets, leaving a polygon of one ring per member; an unknown
    // or small accuracy adds nothing.
    const coordinates = members.flatMap((member) =>
      member.accuracyM !== null && member.accuracyM > ACCURACY_CIRCLE_MIN_M
        ? [[circleRing(member, member.accuracyM)]]
        : [],
    );
    return { type: "MultiPolygon", coordinates };
  }, [members]);
  // Comes after the hooks, which must run on each render.
  if (data.coordinates.length === 0) return null;
  return <AccuracyCircle id="pm-rally-accuracy" data={data} color={color} />;
}
