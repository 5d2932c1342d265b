import { type RefObject, useEffect } from "react";
import { GestureStateManager, usePanGesture } from "react-native-gesture-handler";
import { useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { allowSelection, holdScroll, swallowClick } from "@/platform/drag";

/** A release after a pause of this length has no speed. */
const REST_MS = 100;

/** Speed at the release of a drag. Browsers report the last movement's, even after a pause. */
export function releaseSpeed(speed: number, movedAtMs: number): number {
  "worklet";
  return Date.now() - movedAtMs > REST_MS ? 0 : speed;
}

interface Touch {
  /** Movement since touch-down, in px. */
  dx: number;
  dy: number;
  /** Touch-down position from the top of the panel. */
  startY: number;
}

/** The callbacks are worklets. */
interface Pull {
  panel: RefObject<unknown>;
  /** False while the panel is hidden. */
  isOpen?: boolean;
  /** Decides once per touch whether it drags the panel or is left to the content. */
  decide: (touch: Touch) => "drag" | "leave" | "wait";
  /** Called with the finger's translation when the drag starts, `onMove` with each later one. */
  onGrab: (translationY: number) => void;
  onMove: (translationY: number) => void;
  /**
   * Speed in px per second, positive downwards. The phone cancels a drag for an incoming call, for
   * instance.
   */
  onRelease: (speedY: number, canceled: boolean) => void;
}

/** Pan gesture for a panel with scrollable content. */
export function usePull({ panel, isOpen = true, decide, onGrab, onMove, onRelease }: Pull) {
  const touchStartY = useSharedValue(0);
  const touchStartAbsY = useSharedValue(0);
  const touchStartAbsX = useSharedValue(0);
  const dragging = useSharedValue(false);
  const movedAtMs = useSharedValue(0);

  useEffect(() => {
    if (isOpen) return holdScroll(panel.current, () => dragging.get());
  }, [isOpen, panel, dragging]);
  useEffect(() => {
    if (isOpen) return allowSelection(panel.current);
  }, [isOpen, panel]);

  return usePanGesture({
    // In browsers, two fingers still zoom the page.
    // @ts-expect-error -- missing in the type
    touchAction: "pinch-zoom",
    // The default, false, would prevent the browser's context menu, and so pasting with a mouse.
    enableContextMenu: null,
    manualActivation: true,
    onTouchesDown: ({ allTouches, numberOfTouches }) => {
      const touch = allTouches[0];
      if (!touch || numberOfTouches > 1) return;
      // If the panel closed during the last drag, `onDeactivate` was never called.
      dragging.set(false);
      touchStartY.set(touch.y);
      touchStartAbsY.set(touch.absoluteY);
      touchStartAbsX.set(touch.absoluteX);
    },
    onTouchesMove: ({ allTouches, handlerTag }) => {
      const touch = allTouches[0];
      if (!touch || dragging.get()) return;
      const decision = decide({
        dx: touch.absoluteX - touchStartAbsX.get(),
        dy: touch.absoluteY - touchStartAbsY.get(),
        startY: touchStartY.get(),
      });
      if (decision === "drag") GestureStateManager.activate(handlerTag);
      if (decision === "leave") GestureStateManager.fail(handlerTag);
    },
    onActivate: ({ translationY }) => {
      dragging.set(true);
      onGrab(translationY);
    },
    onUpdate: ({ translationY }) => {
      movedAtMs.set(Date.now());
      onMove(translationY);
    },
    onDeactivate: ({ velocityY, canceled }) => {
      dragging.set(false);
      scheduleOnRN(swallowClick);
      onRelease(releaseSpeed(velocityY, movedAtMs.get()), canceled);
    },
  });
}
