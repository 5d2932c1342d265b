/*
 * Gives PellmoraFabStack three fixed entries, for search, building a trail and marking a place on
 * the map. As no entry depends on a flag, the list has the same length and order in every render,
 * and each handler is wrapped in the closeThen that the stack passes to render.
 */
import { useT } from "@/i18n";
import { PellmoraFabStack } from "@/ui/fab/PellmoraFabStack";
import { BuildTrailButton, MarkOnMapButton, SearchButton } from "./menuButtons";

interface Props {
  onSearchPress: () => void;
  onBuildTrailPress: () => void;
  onMarkOnMapPress: () => void;
  side: "left" | "right";
  /**
   * Optional and passed to the stack unchanged, for a parent that needs to follow the open state.
   */
  onOpenChange?: (open: boolean) => void;
}

/** Menu of the map tab. */
export function PellmoraMapFabMenu({
  onSearchPress,
  onBuildTrailPress,
  onMarkOnMapPress,
  side,
  onOpenChange,
}: Props) {
  const t = useT();
  return (
    <PellmoraFabStack
      items={[
        {
          key: "search",
          label: t("home.search"),
          render: (closeThen, scale) => (
            <SearchButton scale={scale} onPress={closeThen(onSearchPress)} />
          ),
        },
        {
          key: "build-trail",
          label: t("pickLocation.buildTrail"),
          render: (closeThen, scale) => (
            <BuildTrailButton scale={scale} onPress={closeThen(onBuildTrailPress)} />
          ),
        },
        {
          key: "mark-on-map",
          label: t("home.markOnMap"),
          // The icon given here replaces the default map-location-dot of MarkOnMapButton.
          render: (closeThen, scale) => (
            <MarkOnMapButton
              icon="crosshairs"
              scale={scale}
              onPress={closeThen(onMarkOnMapPress)}
            />
          ),
        },
      ]}
      side={side}
      onOpenChange={onOpenChange}
    />
  );
}
