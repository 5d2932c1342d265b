import { useRouter } from "expo-router";
import { useRef, useState } from "react";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { setNavRoute } from "./navRoute";
import type { DirectionsRoute } from "./service/types";
import type { DirectionsContentProps } from "./sheet/DirectionsContent";
import { DirectionsSheet } from "./sheet/DirectionsSheet";

interface Props extends Pick<DirectionsContentProps, "person" | "nearbyPins"> {
  /** The sheet is open while there is a target. */
  target: Pin | null;
  /** Parameters of "/navigate" for the target. */
  params: (target: Pin) => Record<string, string>;
  /** Called when the sheet has closed; the owner then clears the target. */
  onClose: () => void;
}

/** The directions sheet, and navigation along the chosen route after it has closed. */
export function DirectionsFlow({ target, person, nearbyPins, params, onClose }: Props) {
  const router = useRouter();
  const userLocation = useAppStore((state) => (target ? state.sharedUserLocation : null));
  const chosen = useRef<DirectionsRoute | null>(null);
  const [isClosing, setClosing] = useState(false);

  function hide(route: DirectionsRoute | null) {
    chosen.current = route;
    setClosing(true);
  }

  function finish() {
    const route = chosen.current;
    chosen.current = null;
    setClosing(false);
    onClose();
    if (!route || !target) return;
    const routeId = setNavRoute(target.id, route);
    router.push({ pathname: "/navigate", params: { ...params(target), routeId } });
  }

  return (
    <DirectionsSheet
      pin={target}
      userLocation={userLocation}
      person={person}
      nearbyPins={nearbyPins}
      visible={target !== null && !isClosing}
      onStart={hide}
      onDismiss={() => hide(null)}
      onClose={finish}
    />
  );
}
