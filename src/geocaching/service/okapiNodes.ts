import { DEV_TAB_ENABLED } from "@/platform/buildFlags";
import { serviceUrl } from "@/platform/buildSettings";

/** A site that lists geocaches and can be searched through its OKAPI web service. */
export interface OkapiNode {
  /** Never change it: the ids of saved pins contain it. */
  id: string;
  displayName: string;
  /** Address of the web service, without "/services/…". */
  baseUrl: string;
  /** Page where a developer requests a consumer key. */
  signupUrl: string;
  approximateCacheCount: number;
  /** Countries that most of its caches are in. */
  strongIn: readonly string[];
}

const nodeAt = (baseUrl: string) => ({ baseUrl, signupUrl: `${baseUrl}/signup.html` });

const NATIONAL_NODES: readonly OkapiNode[] = [
  {
    id: "pl",
    displayName: "Opencaching.pl",
    ...nodeAt("https://opencaching.pl/okapi"),
    approximateCacheCount: 106_980,
    strongIn: ["PL"],
  },
  {
    id: "de",
    displayName: "Opencaching.de",
    ...nodeAt("https://www.opencaching.de/okapi"),
    approximateCacheCount: 87_207,
    strongIn: ["DE", "AT", "CH"],
  },
  {
    id: "nl",
    displayName: "Opencaching.nl",
    ...nodeAt("https://www.opencaching.nl/okapi"),
    approximateCacheCount: 7123,
    strongIn: ["NL", "BE"],
  },
  {
    id: "us",
    displayName: "Opencaching.us",
    ...nodeAt("https://www.opencaching.us/okapi"),
    approximateCacheCount: 3130,
    strongIn: ["US"],
  },
  {
    id: "uk",
    displayName: "Opencache.uk",
    ...nodeAt("https://opencache.uk/okapi"),
    approximateCacheCount: 1297,
    strongIn: ["GB", "IE"],
  },
  {
    id: "ro",
    displayName: "Opencaching.ro",
    ...nodeAt("https://www.opencaching.ro/okapi"),
    approximateCacheCount: 722,
    strongIn: ["RO"],
  },
];

const NATIONAL_KEYS: Record<string, string | undefined> = {
  pl: process.env.EXPO_PUBLIC_OKAPI_KEY_PL,
  de: process.env.EXPO_PUBLIC_OKAPI_KEY_DE,
  nl: process.env.EXPO_PUBLIC_OKAPI_KEY_NL,
  us: process.env.EXPO_PUBLIC_OKAPI_KEY_US,
  uk: process.env.EXPO_PUBLIC_OKAPI_KEY_UK,
  ro: process.env.EXPO_PUBLIC_OKAPI_KEY_RO,
};

/**
 * Sample nodes of the local services; none if a real node has a key, so that made-up caches are
 * never mixed with real ones.
 */
function sampleNodes(): OkapiNode[] {
  const hasRealNode = Object.values(NATIONAL_KEYS).some(Boolean);
  const services = DEV_TAB_ENABLED && !hasRealNode ? serviceUrl(undefined) : null;
  if (!services) return [];
  return ["one", "two"].map((name) => ({
    id: `sample-${name}`,
    displayName: `Sample ${name}`,
    ...nodeAt(`${services}/geocaches/${name}/okapi`),
    approximateCacheCount: 0,
    strongIn: [],
  }));
}

const SAMPLE_NODES = sampleNodes();

/** All known nodes; builds with developer tools and no key have two sample nodes as well. */
export const OKAPI_NODES: readonly OkapiNode[] = [...NATIONAL_NODES, ...SAMPLE_NODES];

/** The consumer key that a node gave out for this app; empty without one. */
export function getOkapiKey(nodeId: string): string {
  if (SAMPLE_NODES.some(({ id }) => id === nodeId)) return "local";
  return NATIONAL_KEYS[nodeId] ?? "";
}

/** Nodes that can be searched because the app has a key for them. */
export const configuredOkapiNodes = (): OkapiNode[] =>
  OKAPI_NODES.filter(({ id }) => getOkapiKey(id) !== "");

/** Address of the OAuth relay that signs users in to Groundspeak. */
export const GROUNDSPEAK_OAUTH_URL = process.env.EXPO_PUBLIC_GROUNDSPEAK_OAUTH_URL ?? "";
