/*
 * Requests a cache's details when the component mounts and reports them, or the kind of error, as
 * one value. Until the answer arrives both fields are null, which callers can read as loading.
 */
import { useEffect, useState } from "react";
import type { Geocache, GeocacheDetails } from "@/geocaching/model/geocache";
import { errorKindOf, type GeocacheErrorKind } from "@/geocaching/model/GeocacheError";
import { getCacheDetails } from "@/geocaching/service/listings";

interface Reading {
  details: GeocacheDetails | null;
  error: GeocacheErrorKind | null;
}

/** Loads the details of a cache, once per opening. */
export function useGeocacheDetails(cache: Geocache): Reading {
  const [reading, setReading] = useState<Reading>({ details: null, error: null });
  useEffect(() => {
    const request = new AbortController();
    const { signal } = request;
    // Ignores answers that arrive after the cleanup has aborted the request, including the
    // rejection that the abort itself may cause.
    const answer = (next: Reading) => !signal.aborted && setReading(next);
    getCacheDetails(cache, signal).then(
      (details) => answer({ details, error: null }),
      (error: unknown) => answer({ details: null, error: errorKindOf(error) }),
    );
    return () => request.abort();
  }, [cache]);
  return reading;
}
