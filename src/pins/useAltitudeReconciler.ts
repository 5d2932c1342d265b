/*
 * Starts the altitude reconciler on mount; what startAltitudeReconciler returns becomes the
 * effect's cleanup.
 */
import { useEffect } from "react";
import { startAltitudeReconciler } from "./altitudeReconciler";

export function useAltitudeReconciler(): void {
  useEffect(startAltitudeReconciler, []);
}
