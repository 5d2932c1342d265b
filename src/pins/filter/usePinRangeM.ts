import { compassPinRangeMeters } from "@/geo/compassPinRange";
import { useAppStore } from "@/store/appStore";
import { useUnits } from "@/ui/useUnits";

/** Maximum distance of shown pins; null without a limit. */
export function usePinRangeM(): number | null {
  const { system } = useUnits();
  return compassPinRangeMeters(
    useAppStore((state) => state.compassPinRangeM),
    system,
  );
}
