import { useIsFocused } from "expo-router/react-navigation";
import { useEffect, useEffectEvent } from "react";
import { useAppStore } from "@/store/appStore";
import type { PendingPinSeed } from "@/store/types";

interface Props {
  /** Takes only seeds for the editor of a saved pin; otherwise only those for a new pin. */
  isEdit?: boolean;
  onSeed: (seed: PendingPinSeed) => void;
}

/** Hands a pending seed to the focused tab, once. */
export function PendingSeedGate({ isEdit = false, onSeed }: Props) {
  const focused = useIsFocused();
  const pending = useAppStore((state) => state.pendingPinSeed);
  const seed = pending && (pending.pinId !== undefined) === isEdit ? pending : null;
  const handOver = useEffectEvent((place: PendingPinSeed) => onSeed(place));
  useEffect(() => {
    if (!focused || !seed) return;
    handOver(seed);
    useAppStore.getState().setPendingPinSeed(null);
  }, [focused, seed]);
  return null;
}
