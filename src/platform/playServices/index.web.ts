/** Browsers have no Google Play services. */
export const hasGooglePlayServices = () => false;
