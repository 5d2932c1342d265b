import { addNetworkStateListener, getNetworkStateAsync, NetworkStateType } from "expo-network";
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

export const onReconnect: Network["onReconnect"] = (listener) => {
  // Starts as offline, so that the first online event counts as a reconnect.
  let isOnline = false;
  const watch = addNetworkStateListener(({ isConnected, isInternetReachable }) => {
    const wasOnline = isOnline;
    isOnline = isConnected === true && isInternetReachable !== false;
    if (isOnline && !wasOnline) listener();
  });
  return () => watch.remove();
};
