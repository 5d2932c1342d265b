import { memo, useMemo } from "react";
import { circleRing } from "@/geo/geodesy";
import { ACCURACY_CIRCLE_MIN_M } from "@/geo/trail/trailConstants";
import { useT } from "@/i18n";
import { useUserRingColor } from "@/map/style/mapStyle";
import { agoText } from "@/marks/freshness/positionAge";
import { useLastKnown } from "@/marks/freshness/useLastKnown";
import { useTimeUntil } from "@/marks/freshness/useTimeUntil";
import { GeoJSONSource, Layer } from "@/platform/map";
import type { RallyDialMember } from "@/rally/members/useRallyDialMembers";
import { useAppStore } from "@/store/appStore";
import { nextAgeAt, rallyShortName, staleAgeMs } from "./memberLabels";
import { MemberMarker } from "./MemberMarker";

interface Props {
  members: readonly RallyDialMember[];
}

/** The other rally members on a map, with the accuracy and the age of their positions. */
export const RallyMemberMarkers = memo(function RallyMemberMarkers({ members }: Props) {
  const t = useT();
  const intervalMs = useAppStore((state) => state.devRallyNormalIntervalMs);
  const now = useTimeUntil((from) =>
    Math.min(...members.map(({ at }) => nextAgeAt(at, from, intervalMs))),
  );
  const isLastKnown = useLastKnown(members.map(({ at }) => at));
  const shown = members.map((member) => {
    const ageMs = staleAgeMs(member.at, now, intervalMs);
    const name = rallyShortName(member.name, member.uid);
    return { member, ageMs, label: ageMs === null ? name : `${name} · ${agoText(ageMs, t)}` };
  });
  return (
    <>
      <Accuracies members={members} />
      {shown.map(({ member, ageMs, label }) => (
        <MemberMarker
          key={member.uid}
          member={member}
          label={label}
          ageMs={ageMs}
          isLastKnown={isLastKnown(member.at)}
        />
      ))}
    </>
  );
});

function Accuracies({ members }: Pick<Props, "members">) {
  const color = useUserRingColor();
  const data = useMemo((): GeoJSON.MultiPolygon => {
    const coordinates = members.flatMap(({ latitude, longitude, accuracy }) =>
      accuracy !== null && accuracy > ACCURACY_CIRCLE_MIN_M
        ? [[circleRing(latitude, longitude, accuracy)]]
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
