/**
 * English labels for the two tabs, keyed by tab.
 */
export const tabs = {
  rally: "Rally",
  trails: "Trails",
};
