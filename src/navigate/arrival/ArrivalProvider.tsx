import { createContext, type ReactNode, use, useEffect, useMemo, useState } from "react";
import { type SharedValue, useSharedValue, withTiming } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { useElapsed } from "@/lib/useElapsed";
import { useAppStore } from "@/store/appStore";
import { hapticArrival } from "@/theme/haptics";
import { useVisitPhoto, type VisitPhoto } from "./useVisitPhoto";

const ENTER_MS = 600;
const LEAVE_MS = 400;
const CONFIDENT_AFTER_MS = 1400;

interface Arrival {
  /** The arrival sequence runs. */
  isActive: boolean;
  /** True 1400 ms after the start of the sequence. */
  isConfident: boolean;
  /** The arrival content is visible; true until it has faded out. */
  isShown: boolean;
  /** Animated from 0 (guidance) to 1 (arrival). */
  arrivalProgress: SharedValue<number>;
  photo: VisitPhoto;
}

const ArrivalContext = createContext<Arrival | null>(null);

export function useArrival(): Arrival {
  return use(ArrivalContext)!;
}

interface Props {
  pinId: string;
  children: ReactNode;
}

/** Runs the arrival sequence, and keeps the photos taken on this visit. */
export function ArrivalProvider({ pinId, children }: Props) {
  const isActive = useAppStore((state) => state.devForceArrival);
  const arrivalProgress = useSharedValue(0);
  const isConfident = useElapsed(CONFIDENT_AFTER_MS, isActive);
  const [isFading, setFading] = useState(false);

  useEffect(() => {
    if (!isActive) return;
    hapticArrival();
    arrivalProgress.set(withTiming(1, { duration: ENTER_MS }));
    return () => {
      setFading(true);
      arrivalProgress.set(
        withTiming(0, { duration: LEAVE_MS }, (finished) => {
          if (finished) scheduleOnRN(setFading, false);
        }),
      );
    };
  }, [isActive, arrivalProgress]);

  const photo = useVisitPhoto(pinId);
  const arrival = useMemo(
    () => ({ isActive, isConfident, isShown: isActive || isFading, arrivalProgress, photo }),
    [isActive, isConfident, isFading, arrivalProgress, photo],
  );
  return <ArrivalContext value={arrival}>{children}</ArrivalContext>;
}
