/** Accuracies announced to screen readers when reached. */
const ACCURACY_ANNOUNCE_TIERS_M = [2, 3, 5, 10, 15, 30];
/**
 * Metres. A gain of exactly this much still counts: after 25, an accuracy of 24.5 flashes and 24.7
 * doesn't.
 */
const ACCURACY_FLASH_MIN_IMPROVEMENT_M = 0.5;

/**
 * Relies on the tiers being in ascending order, since find returns the first that fits: 14 gives
 * 15, and 31 gives null.
 */
function tierForAccuracy(accuracyM: number): number | null {
  return ACCURACY_ANNOUNCE_TIERS_M.find((tier) => accuracyM <= tier) ?? null;
}

interface AccuracyMemory {
  bestM: number | null;
  announcedTierM: number | null;
}

export const NO_ACCURACY: AccuracyMemory = { bestM: null, announcedTierM: null };

interface AccuracyStep {
  memory: AccuracyMemory;
  flash: boolean;
  announce: boolean;
}

/** Whether a new accuracy is worth a flash, an announcement, or both. */
export function nextAccuracy(memory: AccuracyMemory, accuracyM: number | null): AccuracyStep {
  // Losing the accuracy forgets everything, so the same value flashes and is announced again when
  // it comes back.
  if (accuracyM === null) return { memory: NO_ACCURACY, flash: false, announce: false };
  const { bestM, announcedTierM } = memory;
  // The memory stays as it was, so small gains add up against the last flashed value: 25, 24.7,
  // 24.4 flashes at 24.4.
  if (bestM !== null && accuracyM > bestM - ACCURACY_FLASH_MIN_IMPROVEMENT_M) {
    return { memory, flash: false, announce: false };
  }
  const tier = tierForAccuracy(accuracyM);
  const announce = tier !== null && (announcedTierM === null || tier < announcedTierM);
  return {
    memory: { bestM: accuracyM, announcedTierM: announce ? tier : announcedTierM },
    flash: true,
    announce,
  };
}
