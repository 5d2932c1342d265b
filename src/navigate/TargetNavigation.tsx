/*
 * Wraps the guidance screen and the magnet notice in one arrival provider. The provider's key is
 * the target's id, so a different target mounts everything anew with fresh arrival state, while
 * new data for the same target keeps it.
 */
import { ArrivalProvider } from "./arrival/ArrivalProvider";
import { GuidanceScreen } from "./GuidanceScreen";
import { MagnetNotice } from "./magnet/MagnetNotice";
import type { NavigateParams, NavigationTarget } from "./target/navigationTarget";

interface Props {
  target: NavigationTarget;
  routeId: NavigateParams["routeId"];
  onClose: () => void;
}

/** Guidance to one target, from opening the screen to leaving it. */
export function TargetNavigation({ target, routeId, onClose }: Props) {
  return (
    <ArrivalProvider key={target.id} pinId={target.id}>
      <GuidanceScreen target={target} routeId={routeId} onClose={onClose} />
      <MagnetNotice />
    </ArrivalProvider>
  );
}
