import { TROPHIES } from "@/rules/trophies";
import { useAppStore } from "@/store/appStore";

/** How many there are, and how many of them the player has. */
export function useEarnedTrophies(): { earned: number; total: number } {
  const earned = useAppStore(({ trophies }) => TROPHIES.filter(({ id }) => id in trophies).length);
  return { earned, total: TROPHIES.length };
}
