/*
 * Joins the rally's list to a fade at its top: the list's scroll handler feeds the scrollY that
 * the fade reads.
 */
import { RallyDistanceList, type RallyDistanceListProps } from "@/rally/list/RallyDistanceList";
import { TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";

/** The rally's members in the home tab. */
export function HomeRallyList(props: Omit<RallyDistanceListProps, "onScroll">) {
  const { scrollY, onScroll } = useScrollEdgeFade();
  return (
    <>
      <RallyDistanceList {...props} onScroll={onScroll} />
      <TopFade scrollY={scrollY} />
    </>
  );
}
