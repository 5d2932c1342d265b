import { listed } from "@/i18n/listed";
import type { Place } from "./place";
import { PlaceSuggestionRow } from "./PlaceSuggestionRow";
import { useDistanceTo } from "./useDistanceTo";

interface Props {
  places: readonly Place[];
  onPress: (place: Place) => void;
}

export function PlaceRows({ places, onPress }: Props) {
  const distanceTo = useDistanceTo();
  return places.map((place) => {
    const told = distanceTo(place);
    return (
      <PlaceSuggestionRow
        key={place.key}
        title={place.name}
        subtitle={place.address}
        distance={told?.distance}
        accessibilityLabel={listed([place.name, told?.spoken, place.address])}
        onPress={() => onPress(place)}
      />
    );
  });
}
