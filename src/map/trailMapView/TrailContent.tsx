/*
 * Turns the trail into pieces and the user's position into a projection, then combines both into
 * the remainder that splits the line into ahead and passed. The projection also helps to choose
 * the connector's target, which the join marker shares.
 */
import { useMemo } from "react";
import type { LatLng } from "@/geo/types";
import { connectorEnd, shortestWay } from "@/map/trail/connector";
import { DottedLine } from "@/map/trail/DottedLine";
import { remainderOf } from "@/map/trail/remainder";
import { RouteLine } from "@/map/trail/RouteLine";
import { TrailLines } from "@/map/trail/TrailLines";
import { useTrailPieces } from "@/map/trail/useTrailPieces";
import { useTrailProjection } from "@/map/trail/useTrailProjection";
import type { Trail } from "@/store/types";
import { TrailMarks } from "./TrailMarks";
import type { ContentProps } from "./types";

/**
 * One shared array, so that a missing trail doesn't look like new points to the memos of the hooks
 * on each render.
 */
const NO_POINTS: Trail["points"] = [];

interface Props extends Omit<ContentProps, "pin"> {
  trail: Trail | null;
  pin: LatLng | null;
  /** Where the map shows the user. */
  user: LatLng | null;
  isMember: boolean;
}

/** The trail and the route with their markers, and the connectors from the user to them. */
export function TrailContent({ trail, pin, user, isMember, ...props }: Props) {
  const { routeDestination = null, directMode = false, connectorTo = null } = props;
  const points = trail?.points ?? NO_POINTS;
  // The pieces are cached by the identity of the points array: a trail that grows must bring a new
  // array, or the old line stays.
  const pieces = useTrailPieces(trail);
  const projection = useTrailProjection(
    points,
    routeDestination,
    user,
    props.userAccuracyM ?? null,
    props.trailMatch ?? null,
  );
  // The projection's index counts along the same points as the pieces, so both must come from the
  // same trail. Without a destination, or in direct mode, the line isn't split at the user.
  const remainder =
    projection && routeDestination && !directMode
      ? remainderOf(pieces, projection, routeDestination)
      : null;
  const target = connectorEnd(connectorTo, {
    user,
    pin,
    trail: points,
    projection: projection?.point ?? null,
  });
  // Needs both ends; the array is kept until one of them changes, so other renders pass on the
  // same lines.
  const connector = useMemo(
    () => (user && target ? [shortestWay(target, user)] : null),
    [user, target],
  );
  return (
    <>
      {connector && <DottedLine id="pm-trail-connector" lines={connector} />}
      {pieces.length > 0 && (
        <TrailLines
          pieces={pieces}
          remainder={remainder}
          isDimmed={directMode && routeDestination !== null}
          isDotted={props.trailLine === "dotted"}
        />
      )}
      {props.route && <RouteLine route={props.route} user={user} pin={pin} />}
      <TrailMarks
        points={points}
        join={connectorTo === "join" && !directMode ? target : null}
        joinAt={props.joinAt}
        routeDestination={routeDestination}
        endMarkerCategory={props.endMarkerCategory}
        showEndMarker={props.showEndMarker !== false && !isMember}
      />
    </>
  );
}
