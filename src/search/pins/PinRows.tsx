import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { getIconDef } from "@/marks/icons";
import { type Place, pinPlace } from "@/search/place/place";
import { PlaceSuggestionRow } from "@/search/place/PlaceSuggestionRow";
import { useDistanceTo } from "@/search/place/useDistanceTo";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { GroupLine } from "./GroupLine";

interface Props {
  pins: readonly Pin[];
  onPress: (place: Place) => void;
}

/** The user's own pins among what a search has found. */
export function PinRows({ pins, onPress }: Props) {
  const t = useT();
  const distanceTo = useDistanceTo();
  const groups = useAppStore((state) => state.groups);
  const trails = useAppStore((state) => state.trails);
  return pins.map((pin) => {
    const told = distanceTo(pin);
    const group = pin.favorite ? null : groups.find(({ id }) => id === pin.groupId);
    const groupName = pin.favorite ? t("groups.favorites") : (group?.name ?? t("groups.ungrouped"));
    const kind = t(Object.hasOwn(trails, pin.id) ? "search.trailResult" : "search.pinResult");
    return (
      <PlaceSuggestionRow
        key={pin.id}
        isPin
        icon={getIconDef(pin.category).faName}
        title={pin.name}
        subtitle={
          <GroupLine name={groupName} color={group?.color} isFavorite={pin.favorite ?? false} />
        }
        distance={told?.distance}
        accessibilityLabel={listed([kind, pin.name, told?.spoken, groupName])}
        onPress={() => onPress(pinPlace(pin))}
      />
    );
  });
}
