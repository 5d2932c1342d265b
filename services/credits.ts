/** Whose data the local map is drawn from; GeoNames' licence (CC BY 4.0) asks to be named. */
export const CREDITS = "Made-up streets · © GeoNames · Natural Earth · GSHHG · ETOPO5";
