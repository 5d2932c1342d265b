/** Browsers have none. */
export const hasGooglePlayServices = () => false;
