import { createContext, type ReactNode, use, useEffect, useMemo, useState } from "react";
import { type SharedValue, useSharedValue, withTiming } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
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
  /** True until the content has faded out. */
  isShown: boolean;
  /** 0 during guidance, 1 on arrival. */
  progress: SharedValue<number>;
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
  const progress = useSharedValue(0);
  const [isConfident, setConfident] = useState(false);
  const [isFading, setFading] = useState(false);

  useEffect(() => {
    if (!isActive) return;
    hapticArrival();
    progress.set(withTiming(1, { duration: ENTER_MS }));
    const timer = setTimeout(setConfident, CONFIDENT_AFTER_MS, true);
    return () => {
      clearTimeout(timer);
      setConfident(false);
      setFading(true);
      progress.set(
        withTiming(0, { duration: LEAVE_MS }, (finished) => {
          if (finished) scheduleOnRN(setFading, false);
        }),
      );
    };
  }, [isActive, progress]);

  const photo = useVisitPhoto(pinId);
  const arrival = useMemo(
    () => ({ isActive, isConfident, isShown: isActive || isFading, progress, photo }),
    [isActive, isConfident, isFading, progress, photo],
  );
  return <ArrivalContext value={arrival}>{children}</ArrivalContext>;
}
