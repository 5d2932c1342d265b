/**
 * Reports Google Play services as present without asking a native module.
 */
export const hasGooglePlayServices = () => true;
