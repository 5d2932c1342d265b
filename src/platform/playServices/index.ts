import { hasGmsSync } from "react-native-device-info";

let answer: boolean | undefined;

/** Whether the phone has Google Play services. Asked once; a check that fails counts as no. */
export function hasGooglePlayServices(): boolean {
  if (answer === undefined) {
    try {
      answer = hasGmsSync() === true;
    } catch {
      answer = false;
    }
  }
  return answer;
}
