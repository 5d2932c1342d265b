/*
 * Turns places into suggestion rows in the order given, each with its distance from the user and
 * one spoken label.
 */
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import type { Place } from "./place";
import { PlaceSuggestionRow } from "./PlaceSuggestionRow";
import { useDistanceTo } from "./useDistanceTo";

interface Props {
  places: readonly Place[];
  onPress: (place: Place) => void;
}

export function PlaceRows({ places, onPress }: Props) {
  const t = useT();
  // Called once for the whole list. The function it returns uses no hooks, so it may run inside
  // `map`.
  const distanceTo = useDistanceTo();
  return places.map((place) => {
    const { key, name, address } = place;
    // Null without a position; the row then shows no distance.
    const away = distanceTo(place);
    return (
      <PlaceSuggestionRow
        key={key}
        title={name}
        subtitle={address}
        distance={away?.distance}
        accessibilityLabel={listed([name, away?.spoken, address])}
        accessibilityHint={t("a11y.search.showHint")}
        onPress={() => onPress(place)}
      />
    );
  });
}
