/*
 * Fills the place of a Groundspeak provider without making any request: it describes its limits
 * and holds a token, while both the search and the details reject with a GeocacheError of kind
 * "auth".
 */
import { GeocacheError } from "@/geocaching/model/GeocacheError";
import type { GeocacheProvider } from "@/geocaching/model/GeocacheProvider";
import { GROUNDSPEAK_OAUTH_URL } from "./okapiNodes";

/** A stub: Groundspeak can't be searched yet, so it is never configured and every call fails. */
export class GroundspeakProvider implements GeocacheProvider {
  readonly id = "groundspeak";
  readonly source = "groundspeak";
  readonly displayName = "Groundspeak";
  accessToken: string | null = null;
  readonly capabilities = {
    maxResultsPerRequest: 50,
    maxRadiusKm: 100,
    supportsUserFoundState: true,
    supportsPagination: true,
    allowsOfflineStorage: false,
    attribution: "Cache data © Groundspeak",
  };

  setAccessToken(token: string | null): void {
    this.accessToken = token;
  }

  /**
   * Needs the address and a token together, so setAccessToken(null) makes it false again.
   */
  isConfigured(): boolean {
    return GROUNDSPEAK_OAUTH_URL !== "" && this.accessToken !== null;
  }

  /**
   * Being async, it turns the throw into a rejected promise, which callers can handle like any
   * failed request; a synchronous throw would bypass their rejection handlers.
   */
  async notImplemented(): Promise<never> {
    throw new GeocacheError(
      "auth",
      "GroundspeakProvider is a stub. Deploy the OAuth relay, set EXPO_PUBLIC_GROUNDSPEAK_OAUTH_URL and implement the provider's calls.",
      { providerId: this.id },
    );
  }

  searchNearby(): Promise<never> {
    return this.notImplemented();
  }

  getCacheDetails(): Promise<never> {
    return this.notImplemented();
  }
}
