import { TROPHIES } from "@/rules/trophies";
import { useAppStore } from "@/store/appStore";

/** Number of earned trophies and of all. */
export function useEarnedTrophies(): { earned: number; total: number } {
  const earned = useAppStore(({ trophies }) => TROPHIES.filter(({ id }) => id in trophies).length);
  return { earned, total: TROPHIES.length };
}
