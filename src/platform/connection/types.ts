export interface Connection {
  type: "wifi" | "cell" | "other" | "none";
  /** False if the network has no internet access. */
  isInternetReachable: boolean;
}

export interface Network {
  /** Null if unknown. Never fails. */
  readConnection: () => Promise<Connection | null>;
  /**
   * Calls the listener whenever the internet is back, until the returned function is called. Browsers also call it
   * after each return to the page.
   */
  onReconnect: (listener: () => void) => () => void;
}
