/**
 * Settings that are fixed when the app is built, each from an environment variable. Until a build
 * names its own services, the local stand-ins of `services/` answer.
 *
 * Expo writes the values into the bundle where it finds `process.env.EXPO_PUBLIC_…` spelt out.
 */
const LOCAL_SERVICES_URL = process.env.EXPO_PUBLIC_LOCAL_SERVICES_URL || "http://localhost:8090";

function baseUrl(value: string | undefined): string {
  return (value || LOCAL_SERVICES_URL).replace(/\/+$/, "");
}

/** An OpenTopoData elevation service, without its path "/v1/…". */
export const ELEVATION_API_URL = baseUrl(process.env.EXPO_PUBLIC_ELEVATION_API_URL);

/** A public web map that takes "/?q=latitude,longitude(label)". */
export const WEB_MAP_URL = (
  process.env.EXPO_PUBLIC_WEB_MAP_URL || "https://maps.google.com"
).replace(/\/+$/, "");

/**
 * Where maps come from: a TileJSON at "/planet", whose tiles follow the OpenMapTiles schema, heights in
 * terrarium form at "/terrain/{z}/{x}/{y}.png" and glyphs at "/fonts/{fontstack}/{range}.pbf".
 */
export const MAP_URL = baseUrl(process.env.EXPO_PUBLIC_MAP_URL);

/** Whose data that is, as their licences ask to be told, and the page that says more of it. */
export const MAP_CREDITS =
  process.env.EXPO_PUBLIC_MAP_CREDITS ||
  "Made-up streets · © GeoNames · Natural Earth · GSHHG · ETOPO5";
export const MAP_CREDITS_URL =
  process.env.EXPO_PUBLIC_MAP_CREDITS_URL || "https://www.geonames.org";
