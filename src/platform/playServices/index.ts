import { requireOptionalNativeModule } from "expo";

const phone = requireOptionalNativeModule<{ hasPlayServices: () => boolean }>(
  "PellmoraStepHistory",
);

let answer: boolean | undefined;

/** Whether the phone has Google Play services. Asked once; a check that fails counts as no. */
export function hasGooglePlayServices(): boolean {
  if (answer === undefined) {
    try {
      answer = phone?.hasPlayServices() ?? false;
    } catch {
      answer = false;
    }
  }
  return answer;
}
