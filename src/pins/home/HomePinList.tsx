import { useEffect } from "react";
import { View } from "react-native";
import { useLanguage, useT } from "@/i18n";
import { useDisplayedLocation, useSortOrigin } from "@/location/useUserLocation";
import { EmptyList } from "@/pins/list/EmptyList";
import { PinList, type PinListProps } from "@/pins/list/PinList";
import { trailMaps } from "@/pins/list/trailMaps";
import { useAppStore } from "@/store/appStore";
import { useTabBarClearance } from "@/ui/layout/useTabBarClearance";
import { TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { effectiveSortMode, filterPins, normalizeQuery, sortPins } from "./arrangePins";
import { type HomeMode, pinsOfMode } from "./homeMode";
import { toggleCollapsed } from "./toggleCollapsed";

interface Props extends Pick<
  PinListProps,
  | "flattenSections"
  | "selectedPinId"
  | "onPinPress"
  | "onPinLongPress"
  | "onPinSwipeDelete"
  | "onPinSwipeFavorite"
> {
  query: string;
  mode: HomeMode;
  /** Height of the notices over the end of the list. */
  noticeHeight: number;
}

/** The sorted and filtered pin list of the home tab. */
export function HomePinList({ query, mode, noticeHeight, ...list }: Props) {
  const t = useT();
  const language = useLanguage();
  const userLocation = useDisplayedLocation();
  const sortOrigin = useSortOrigin();
  const allPins = useAppStore((state) => state.pins);
  const trailsTab = useAppStore((state) => state.trailsTab);
  const groups = useAppStore((state) => state.groups);
  const trails = useAppStore((state) => state.trails);
  const pins = pinsOfMode({ pins: allPins, trails, trailsTab }, mode);
  const favoritesCollapsed = useAppStore((state) => state.favoritesCollapsed);
  const recordingPinId = useAppStore((state) => state.recordingTrailPinId);
  const nearbyThresholdM = useAppStore((state) => state.trailStartThresholdM);
  const chosenSortMode = useAppStore((state) => state.pinSortMode);
  const sortMode = effectiveSortMode(chosenSortMode, sortOrigin);

  // Other orders don't need to be sorted again when the user moves.
  const origin = sortMode === "nearby" ? sortOrigin : null;
  const sorted = sortPins(pins, sortMode, origin, language);
  const shown = filterPins(sorted, query);
  // Matches are shown in collapsed groups, too.
  const isFiltering = normalizeQuery(query) !== "";
  const isEmpty = shown.length === 0;
  const bottomRoom = useTabBarClearance();
  const { scrollY, onScroll } = useScrollEdgeFade();
  // The list is mounted anew at scroll position 0.
  useEffect(() => scrollY.set(0), [isEmpty, scrollY]);

  if (isEmpty && pins.length > 0) {
    return <EmptyList icon="filter" title={t("home.noFilterMatchTitle")} bottomRoom={bottomRoom} />;
  }
  return (
    <>
      <PinList
        {...list}
        pins={shown}
        groups={isFiltering ? groups.map((group) => ({ ...group, collapsed: false })) : groups}
        groupingEnabled
        {...trailMaps(trails)}
        tallTrailRows={mode === "trails"}
        trailTotals={mode === "trails"}
        userLocation={userLocation}
        nearbyThresholdM={nearbyThresholdM}
        favoritesCollapsed={favoritesCollapsed && !isFiltering}
        onToggleGroupCollapsed={isFiltering ? undefined : toggleCollapsed}
        swipeLockedPinId={recordingPinId}
        contentKey={`${mode} ${chosenSortMode} ${query}`}
        footer={<View style={{ height: noticeHeight }} />}
        onScroll={onScroll}
      />
      {/* The text of an empty list is centred in the rest: it moves up by the height of the notices. */}
      {isEmpty && <View style={{ height: 2 * noticeHeight }} />}
      <TopFade scrollY={scrollY} />
    </>
  );
}
