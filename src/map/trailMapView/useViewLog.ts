import { useEffect, useEffectEvent } from "react";
import type { SharedValue } from "react-native-reanimated";
import { rounded } from "@/location/gpsLog/lines";
import { logGpsLine } from "@/location/gpsLog/writer";
import { onFollowTick } from "@/map/follow/clock";
import { useAppStore } from "@/store/appStore";
import type { RecordedUser } from "./useMapUser";

/** Writes into a recording which way a map was turned, four times a second. */
export function useViewLog(user: RecordedUser, bearing: SharedValue<number>): void {
  const isRecording = useAppStore((state) => state.devGpsRecording);
  const write = useEffectEvent(() =>
    logGpsLine(() => ({
      type: "view",
      rt: Date.now(),
      shown: rounded(user.headingDeg.get() || 0, 1),
      compass: rounded(user.compassDeg.get() || 0, 1),
      map: rounded(user.follow?.bearing ?? bearing.get(), 1),
      cam: cameraLetters(user),
    })),
  );
  useEffect(() => (isRecording ? onFollowTick(() => write()) : undefined), [isRecording]);
}

function cameraLetters(user: RecordedUser): string {
  const letters = [
    user.isFollowing ? "f" : "o",
    user.isDetached && "d",
    user.isSticky && "s",
    user.isOnRoute && "r",
    user.isGliding && "m",
  ];
  return letters.filter(Boolean).join("");
}
