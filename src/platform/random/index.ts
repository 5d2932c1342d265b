/*
 * Hands the byte count directly to expo-crypto, without a wrapper.
 */
import { getRandomBytes } from "expo-crypto";
import type { SecureRandom } from "./types";

export const randomBytes: SecureRandom["randomBytes"] = getRandomBytes;
