/*
 * Turns own pins into suggestion rows, each with its group, its distance and a label for screen
 * readers. Groups and trails come from the app store, and a pressed pin is converted to a `Place`,
 * so the caller handles it like a search result.
 */
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { getIconDef } from "@/marks/icons";
import { type Place, pinPlace } from "@/search/place/place";
import { PlaceSuggestionRow } from "@/search/place/PlaceSuggestionRow";
import { useDistanceTo } from "@/search/place/useDistanceTo";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";

interface Props {
  pins: readonly Pin[];
  onPress: (place: Place) => void;
}

/** Own pins above the places of a search. */
export function PinRows({ pins, onPress }: Props) {
  const t = useT();
  const distanceTo = useDistanceTo();
  const groups = useAppStore((state) => state.groups);
  const trails = useAppStore((state) => state.trails);
  return pins.map((pin) => {
    const { id, name, category, groupId, favorite = false } = pin;
    // May be missing, in which case the row gets no distance.
    const away = distanceTo(pin);
    // A favourite is shown under the favourites even if it has a `groupId`, so no group colour is
    // looked up for it.
    const group = favorite ? undefined : groups.find((each) => each.id === groupId);
    // A pin whose `groupId` is absent or matches no group counts as ungrouped.
    const groupName = favorite ? t("groups.favorites") : (group?.name ?? t("groups.ungrouped"));
    // Trails are keyed by pin id, so an own entry there marks the pin as a trail.
    const kind = t(Object.hasOwn(trails, id) ? "search.trailResult" : "search.pinResult");
    return (
      <PlaceSuggestionRow
        key={id}
        pin
        icon={getIconDef(category).faName}
        title={name}
        group={{ name: groupName, color: group?.color, favorite }}
        distance={away?.distance}
        accessibilityLabel={listed([kind, name, away?.spoken, groupName])}
        accessibilityHint={t("a11y.search.showHint")}
        onPress={() => onPress(pinPlace(pin))}
      />
    );
  });
}
