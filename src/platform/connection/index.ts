import { getNetworkStateAsync, NetworkStateType } from "expo-network";
import type { Connection, Network } from "./types";

export type * from "./types";

function typeOf(type: NetworkStateType | undefined): Connection["type"] {
  if (type === NetworkStateType.WIFI) return "wifi";
  return type === NetworkStateType.CELLULAR ? "cell" : "other";
}

export const readConnection: Network["readConnection"] = async () => {
  try {
    const { isConnected, isInternetReachable, type } = await getNetworkStateAsync();
    return {
      type: isConnected ? typeOf(type) : "none",
      isInternetReachable: isInternetReachable !== false,
    };
  } catch {
    return null;
  }
};
