import { hasGmsSync } from "react-native-device-info";
import { HAS_CLOUD, IS_CLOUD_SAMPLE } from "@/platform/buildSettings";

let answer: boolean | undefined;

/**
 * Whether one can sign in with Google: the phone has its Play services and the build a cloud. Asked
 * once, a check that fails counts as no.
 */
export function hasGooglePlayServices(): boolean {
  if (!HAS_CLOUD || IS_CLOUD_SAMPLE) return HAS_CLOUD;
  if (answer === undefined) {
    try {
      answer = hasGmsSync() === true;
    } catch {
      answer = false;
    }
  }
  return answer;
}
