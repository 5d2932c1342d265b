import { useRouter } from "expo-router";
import { useRef, useState } from "react";
import type { Pin } from "@/store/types";
import { setNavRoute } from "./navRoute";
import type { DirectionsRoute } from "./service/types";
import type { Person } from "./sheet/DirectionsContent";
import { DirectionsSheet } from "./sheet/DirectionsSheet";

interface Props {
  /** Where to; the sheet rises when there is a target. */
  target: Pin | null;
  /** Given when it is somebody in the rally. */
  person?: Person | undefined;
  /** How "/navigate" is told the target. */
  params: (target: Pin) => Record<string, string>;
  /** The sheet is gone: the target has to go too. */
  onClose: () => void;
}

/** From a place to the guidance along a route to it, which opens once the sheet is gone. */
export function DirectionsFlow({ target, person, params, onClose }: Props) {
  const router = useRouter();
  const chosen = useRef<DirectionsRoute | null>(null);
  const [isClosing, setClosing] = useState(false);

  function hide(route: DirectionsRoute | null) {
    chosen.current = route;
    setClosing(true);
  }

  function end() {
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
      person={person}
      visible={target !== null && !isClosing}
      onStart={hide}
      onDismiss={() => hide(null)}
      onClose={end}
    />
  );
}
