import { HAS_CLOUD, IS_CLOUD_SAMPLE } from "@/platform/buildSettings";
import { hasGooglePlayServices } from "@/platform/playServices";

/** Whether this device supports signing in. The local cloud works without Play services. */
export const canSignIn = (): boolean => IS_CLOUD_SAMPLE || (HAS_CLOUD && hasGooglePlayServices());
