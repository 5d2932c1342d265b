/*
 * Shows a place's name as the title of the sheet, with the distance from the user after it. The
 * distance is left out without a position, and for the user's own place, where it would say
 * nothing.
 */
import { StyleSheet, View } from "react-native";
import { distanceBetween } from "@/geo/geodesy";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { SearchSheetHeader } from "@/search/sheet/SearchSheetHeader";
import { SheetDistance } from "@/ui/sheet/SheetDistance";
import { useUnits } from "@/ui/useUnits";
import { HERE_KEY, type Place } from "./place";

/** Name and distance of the selected place. */
export function PlaceHeader({ place }: { place: Place }) {
  const units = useUnits();
  const user = useDisplayedLocation();
  return (
    <SearchSheetHeader title={place.name}>
      {user && place.key !== HERE_KEY && (
        <View style={styles.end}>
          <SheetDistance distance={units.distanceParts(distanceBetween(user, place))} />
        </View>
      )}
    </SearchSheetHeader>
  );
}

/**
 * In a row, the auto margin takes up the free space and pushes the distance to the end edge, also
 * in right-to-left layouts.
 */
const styles = StyleSheet.create({ end: { marginStart: "auto" } });
