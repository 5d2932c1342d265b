import { DEV_TAB_ENABLED } from "./buildFlags";
import { serviceUrl } from "./buildSettings";

/** A node that lists geocaches, by its OKAPI address without "/services/…". */
export interface ListingNode {
  /** Part of the ids that pins keep: it stays when the node moves. */
  id: string;
  /** As people know it. */
  name: string;
  url: string;
  consumerKey: string;
}

/** Made-up geocaches are for trying things out: where nobody does, nobody is to look for them. */
function sampleNodes(): readonly ListingNode[] {
  const services = DEV_TAB_ENABLED ? serviceUrl(undefined) : null;
  if (!services) return [];
  return ["one", "two"].map((name) => ({
    id: `sample-${name}`,
    name: `Sample ${name}`,
    url: `${services}/geocaches/${name}/okapi`,
    consumerKey: "local",
  }));
}

function isListingNode(value: unknown): value is ListingNode {
  const { id, name, url, consumerKey } = Object(value) as Record<string, unknown>;
  return [id, name, url, consumerKey].every((member) => typeof member === "string" && member);
}

/** A list in JSON; one that can't be read, or a node without a key, is of no use to anybody. */
function listingNodes(setting: string | undefined): readonly ListingNode[] {
  if (setting === undefined) return sampleNodes();
  try {
    const nodes: unknown = JSON.parse(setting || "[]");
    if (Array.isArray(nodes) && nodes.every(isListingNode)) return nodes;
  } catch {
    // Told below; the setting holds keys and stays out of the log.
  }
  console.warn("[geocache] EXPO_PUBLIC_GEOCACHE_NODES is not a list of nodes.");
  return [];
}

/** Where geocaches are looked for; without a node nothing offers it. */
export const GEOCACHE_NODES = listingNodes(process.env.EXPO_PUBLIC_GEOCACHE_NODES);
