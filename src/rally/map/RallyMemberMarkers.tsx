import { memo, useMemo } from "react";
import { circleRing } from "@/geo/geodesy";
import { ACCURACY_CIRCLE_MIN_M } from "@/geo/trail/trailConstants";
import { useUserRingColor } from "@/map/style/mapStyle";
import { GeoJSONSource, Layer } from "@/platform/map";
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
    const coordinates = members.flatMap(({ latitude, longitude, accuracyM }) =>
      accuracyM !== null && accuracyM > ACCURACY_CIRCLE_MIN_M
        ? [[circleRing(latitude, longitude, accuracyM)]]
        : [],
    );
    return { type: "MultiPolygon", coordinates };
  }, [members]);
  if (data.coordinates.length === 0) return null;
  return (
    <GeoJSONSource id="pm-rally-accuracy" data={data}>
      <Layer
        id="pm-rally-accuracy-fill"
        type="fill"
        paint={{ "fill-color": color, "fill-opacity": 0.12 }}
      />
      <Layer
        id="pm-rally-accuracy-line"
        type="line"
        paint={{ "line-color": color, "line-opacity": 0.35, "line-width": 1 }}
      />
    </GeoJSONSource>
  );
}
