import { useState } from "react";

/** The last value that wasn't null, which is still shown during a closing animation. */
export function useLastShown<Value>(value: Value | null): Value | null {
  const [last, setLast] = useState(value);
  if (value !== null && value !== last) setLast(value);
  return value ?? last;
}
