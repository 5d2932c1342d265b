import { reverseGeocodeAsync } from "expo-location";
import type { PlaceAddress } from "./types";

/** Address from the phone's geocoder; null if it finds none. Rejects if it is unavailable. */
export async function addressAt(latitude: number, longitude: number): Promise<PlaceAddress | null> {
  const [address] = await reverseGeocodeAsync({ latitude, longitude });
  return address ?? null;
}
