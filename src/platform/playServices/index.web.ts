import { IS_CLOUD_SAMPLE } from "@/platform/buildSettings";

/** A browser has none; the sample people of the local cloud sign in without. */
export const hasGooglePlayServices = () => IS_CLOUD_SAMPLE;
