import { useEffect, useState } from "react";
import { afterInteractions } from "./afterInteractions";

/** False during the screen's opening animation, then true. */
export function useDeferredMount(): boolean {
  const [settled, setSettled] = useState(false);
  useEffect(() => afterInteractions(() => setSettled(true)), []);
  return settled;
}
