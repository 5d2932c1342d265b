import { useClock } from "@/ui/useClock";

/** The current time, updated every 10 s while `isRunning`. */
export const useAgeClock = (isRunning: boolean): number => useClock(10_000, isRunning);
