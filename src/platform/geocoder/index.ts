import { reverseGeocodeAsync } from "expo-location";
import type { PlaceAddress } from "./types";

/** The address that the phone knows for a place; null for none. Rejects when it can't be asked. */
export async function addressAt(latitude: number, longitude: number): Promise<PlaceAddress | null> {
  const [address] = await reverseGeocodeAsync({ latitude, longitude });
  return address ?? null;
}
