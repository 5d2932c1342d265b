/*
 * Turns a centre and a radius into a polygon for `AccuracyCircle`. The id also names the source
 * and its layers, so rings on the same map need different ids.
 */
import type { LatLng } from "@/geo/types";
import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import { AccuracyCircle } from "./AccuracyCircle";
import { useCirclePolygon } from "./useCirclePolygon";

interface Props {
  id: string;
  center: LatLng;
  radiusM: number;
  color: string;
}

/** The accuracy circle of one position, below the map's labels. */
export function AccuracyRing({ id, center, radiusM, color }: Props) {
  const data = useCirclePolygon(center, radiusM);
  return <AccuracyCircle id={id} data={data} color={color} beforeId={FIRST_LABEL_LAYER_ID} />;
}
