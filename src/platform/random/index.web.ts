/*
 * Fills a new array through Web Crypto, which throws above 65536 bytes.
 */
import type { SecureRandom } from "./types";

export const randomBytes: SecureRandom["randomBytes"] = (count) =>
  crypto.getRandomValues(new Uint8Array(count));
