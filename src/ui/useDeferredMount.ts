import { useEffect, useState } from "react";
import { afterInteractions } from "./afterInteractions";

/** False while the screen opens, true once its opening has come to rest. */
export function useDeferredMount(): boolean {
  const [settled, setSettled] = useState(false);
  useEffect(() => afterInteractions(() => setSettled(true)), []);
  return settled;
}
