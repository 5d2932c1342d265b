import { HAS_CLOUD, IS_CLOUD_SAMPLE } from "@/platform/buildSettings";
import { hasGooglePlayServices } from "@/platform/playServices";

/** Google accounts need Play services; the sample people of the local cloud don't. */
export const canSignIn = (): boolean => IS_CLOUD_SAMPLE || (HAS_CLOUD && hasGooglePlayServices());
