/*
 * Writes the shown heading, the device heading, the map bearing and the camera state to the GPS
 * log at ticks of the follow clock. The effect event reads the current user at each tick, so the
 * subscription changes only when recording is switched.
 */
import { useEffect, useEffectEvent } from "react";
import type { SharedValue } from "react-native-reanimated";
import { rounded } from "@/location/gpsLog/lines";
import { logGpsLine } from "@/location/gpsLog/writer";
import { onFollowTick } from "@/map/follow/clock";
import { useAppStore } from "@/store/appStore";
import type { MapUser } from "./useMapUser";

/** Logs the headings and the camera of the map four times a second while a GPS log is recorded. */
export function useViewLog(user: MapUser, bearing: SharedValue<number>): void {
  const isRecording = useAppStore((state) => state.devGpsRecording);
  const write = useEffectEvent(() => {
    // While following, the target's bearing counts if it has one; `??` lets a bearing of 0 stand.
    const effectiveMapBearing = user.follow?.bearing ?? bearing.get();
    logGpsLine({
      type: "view",
      rt: Date.now(),
      shown: rounded(user.displayHeading.get() || 0, 1),
      compass: rounded(user.deviceHeading.get() || 0, 1),
      map: rounded(effectiveMapBearing, 1),
      cam: cameraLetters(user),
    });
  });
  useEffect(() => (isRecording ? onFollowTick(() => write()) : undefined), [isRecording]);
}

/**
 * A course-up map following a user snapped to a route gives "fsr".
 */
function cameraLetters(user: MapUser): string {
  const letters = [
    user.isFollowMode ? "f" : "o",
    user.followDetached && "d",
    user.activeSticky && "s",
    user.isSnapped && "r",
    user.isPredicted && "m",
  ];
  return letters.filter(Boolean).join("");
}
