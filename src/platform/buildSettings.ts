/**
 * Settings that are fixed when the app is built, each from an environment variable. A service whose
 * variable is unset uses the local stand-ins in `services/`; an empty address disables the service
 * and gives null.
 *
 * Expo inlines the values only where `process.env.EXPO_PUBLIC_…` is written out in full.
 */
const LOCAL_SERVICES_URL = process.env.EXPO_PUBLIC_LOCAL_SERVICES_URL ?? "http://localhost:8090";

export function serviceUrl(value: string | undefined): string | null {
  return (value ?? LOCAL_SERVICES_URL).trim().replace(/\/+$/, "") || null;
}

/** An OpenTopoData elevation service, without its path "/v1/…". */
export const ELEVATION_API_URL = serviceUrl(process.env.EXPO_PUBLIC_ELEVATION_API_URL);

/** The weather service, without its path "/weather". */
export const WEATHER_API_URL = serviceUrl(process.env.EXPO_PUBLIC_WEATHER_API_URL);
/** True if the weather is sample data from the local stand-in, which screens must point out. */
export const IS_WEATHER_SAMPLE =
  WEATHER_API_URL !== null && WEATHER_API_URL === serviceUrl(undefined);
/** Website of the weather provider, for its logos and its attribution page. */
export const WEATHER_PROVIDER_URL =
  process.env.EXPO_PUBLIC_WEATHER_PROVIDER_URL || "https://weatherkit.apple.com";
/** Weather attribution page, used if the weather comes without an attribution link. */
export const FALLBACK_LEGAL_URL =
  process.env.EXPO_PUBLIC_WEATHER_CREDITS_URL ||
  `${WEATHER_PROVIDER_URL}/legal-attribution.html?languageCode=en`;

/** The reverse geocoder for browsers, a Nominatim server, without its path "/reverse". */
export const GEOCODER_URL = serviceUrl(process.env.EXPO_PUBLIC_GEOCODER_URL);

/** The directions service, without its path "/route". */
export const DIRECTIONS_API_URL = serviceUrl(process.env.EXPO_PUBLIC_DIRECTIONS_API_URL);

/** The place search, without its paths "/v1/…", and its token service, without "/token". */
export const SEARCH_API_URL = serviceUrl(process.env.EXPO_PUBLIC_SEARCH_API_URL);
export const SEARCH_TOKEN_URL = serviceUrl(process.env.EXPO_PUBLIC_SEARCH_TOKEN_URL);

/** Database URL of the cloud project, which handles backups and accounts. */
const CLOUD_URL = serviceUrl(process.env.EXPO_PUBLIC_CLOUD_DATABASE_URL);
export const HAS_CLOUD = CLOUD_URL !== null;
/** Whether the cloud is the local stand-in, which has sample accounts without passwords. */
export const IS_CLOUD_SAMPLE = HAS_CLOUD && CLOUD_URL === serviceUrl(undefined);
export const cloudProjectConfig = {
  apiKey: process.env.EXPO_PUBLIC_CLOUD_API_KEY || "local",
  authDomain: process.env.EXPO_PUBLIC_CLOUD_AUTH_DOMAIN || "localhost",
  // Placeholder for builds without a cloud: sign-in is off there, so nothing is sent to it.
  databaseURL: CLOUD_URL ?? "https://none.invalid",
  projectId: process.env.EXPO_PUBLIC_CLOUD_PROJECT_ID || "pellmora",
  storageBucket: process.env.EXPO_PUBLIC_CLOUD_STORAGE_BUCKET || "",
  messagingSenderId: process.env.EXPO_PUBLIC_CLOUD_SENDER_ID || "",
  appId: process.env.EXPO_PUBLIC_CLOUD_APP_ID || "local",
};
/** Endpoint that exchanges a refresh token for a new ID token. */
export const CLOUD_TOKEN_URL =
  process.env.EXPO_PUBLIC_CLOUD_TOKEN_URL ||
  `${IS_CLOUD_SAMPLE ? `${CLOUD_URL}/` : "https://"}securetoken.googleapis.com/v1/token`;
/**
 * The service that wakes the phone of another rally member by a push, without its path "/wake".
 * Requests carry the user's ID token, so a hosted cloud never defaults to the local service.
 */
export const WAKE_API_URL = serviceUrl(
  process.env.EXPO_PUBLIC_WAKE_API_URL ?? (IS_CLOUD_SAMPLE ? undefined : ""),
);
/** OAuth client ID of the project's web client, for which Google issues the ID tokens. */
export const GOOGLE_WEB_CLIENT_ID = process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID || "";

/** A public web map that takes "/?q=latitude,longitude(label)". */
export const WEB_MAP_URL = (
  process.env.EXPO_PUBLIC_WEB_MAP_URL || "https://maps.google.com"
).replace(/\/+$/, "");

/**
 * The map's three services, each without its path. Without them maps look as they do offline. The
 * tiles' TileJSON is at "/planet" and follows the OpenMapTiles schema.
 */
export const MAP_URL = mapServiceUrl(process.env.EXPO_PUBLIC_MAP_URL);
/** Glyphs at "/fonts/{fontstack}/{range}.pbf", for the two fonts of the map style. */
export const MAP_GLYPHS_URL = mapServiceUrl(process.env.EXPO_PUBLIC_MAP_GLYPHS_URL);
/** Elevation tiles in Terrarium encoding at "/elevation-tiles-prod/terrarium/{z}/{x}/{y}.png". */
export const MAP_TERRAIN_URL = mapServiceUrl(process.env.EXPO_PUBLIC_MAP_TERRAIN_URL);

function mapServiceUrl(value: string | undefined): string {
  return serviceUrl(value) ?? "about:invalid";
}

/** Attribution that a service's data licence requires, and a page about it. */
interface Credits {
  text: string;
  url: string;
}

/** Attribution for data of the local services. */
export const SAMPLE_CREDITS: Credits = {
  text: "Made-up streets · © GeoNames · Natural Earth · GSHHG · ETOPO5",
  url: "https://www.geonames.org",
};

function creditsOf(
  serviceAddress: string | null,
  { text, url }: Partial<Credits>,
  usual: Credits,
  sample = SAMPLE_CREDITS,
): Credits {
  const known = serviceAddress === serviceUrl(undefined) ? sample : usual;
  return { text: text || known.text, url: url || known.url };
}

export const MAP_CREDITS = creditsOf(
  MAP_URL,
  {
    text: process.env.EXPO_PUBLIC_MAP_CREDITS,
    url: process.env.EXPO_PUBLIC_MAP_CREDITS_URL,
  },
  { text: "© OpenStreetMap contributors", url: "https://www.openstreetmap.org/copyright" },
);
export const TERRAIN_CREDITS = creditsOf(
  MAP_TERRAIN_URL,
  {
    text: process.env.EXPO_PUBLIC_ELEVATION_CREDITS,
    url: process.env.EXPO_PUBLIC_ELEVATION_CREDITS_URL,
  },
  {
    text: "AWS Terrain Tiles · SRTM, USGS NED, and others",
    url: "https://github.com/tilezen/joerd/blob/master/docs/attribution.md",
  },
  {
    text: "Made-up hills · ETOPO5",
    url: "https://www.ncei.noaa.gov/products/etopo-global-relief-model",
  },
);
export const DIRECTIONS_CREDITS = creditsOf(
  DIRECTIONS_API_URL,
  {
    text: process.env.EXPO_PUBLIC_DIRECTIONS_CREDITS,
    url: process.env.EXPO_PUBLIC_DIRECTIONS_CREDITS_URL,
  },
  { text: "© Mapbox · © OpenStreetMap", url: "https://www.mapbox.com/about/maps" },
);

/** Links in the settings; a row is hidden if its variable is not set. */
export const PRIVACY_URL = process.env.EXPO_PUBLIC_PRIVACY_URL || null;
export const TERMS_URL = process.env.EXPO_PUBLIC_TERMS_URL || null;
export const SUPPORT_EMAIL = process.env.EXPO_PUBLIC_SUPPORT_EMAIL || null;
/** An invitation to the community's chat, as "https://discord.gg/…". */
export const COMMUNITY_URL = process.env.EXPO_PUBLIC_COMMUNITY_URL || null;
/** The app's own page in the store. */
export const STORE_URL = process.env.EXPO_PUBLIC_STORE_URL || null;
