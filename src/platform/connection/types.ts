export interface Connection {
  type: "wifi" | "cell" | "other" | "none";
  /** False where there is a network that doesn't lead to the internet. */
  isInternetReachable: boolean;
}

export interface Network {
  /** Null where the device doesn't tell. Never fails. */
  readConnection: () => Promise<Connection | null>;
  /** Tells whenever the internet is back, until the returned function is called. */
  onReconnect: (listener: () => void) => () => void;
}
