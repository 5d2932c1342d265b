import { type ComponentRef, type ReactElement, useEffect, useRef, useState } from "react";
import { FlatList, useWindowDimensions, View, type ViewStyle } from "react-native";
import Animated, { type ScrollHandlerProcessed, useSharedValue } from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import type { LatLng } from "@/geo/types";
import { useLanguage, useT } from "@/i18n";
import { useRootViewSize } from "@/platform/rootViewSize";
import type { PinGroup } from "@/store/types";
import { MAX_FONT_SCALE } from "@/theme/fonts";
import { useFabMargin } from "@/ui/fab/useFabMargin";
import type { GlyphName } from "@/ui/icons/FaIcon";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { useColumn } from "@/ui/layout/useColumn";
import { useTabBarClearance } from "@/ui/layout/useTabBarClearance";
import { GroupedList } from "@/ui/list/GroupedList";
import { useMinuteClock } from "@/ui/useClock";
import { useUnits } from "@/ui/useUnits";
import { EmptyList } from "./EmptyList";
import { GroupHeader } from "./GroupHeader";
import { ListContext, type PinListMode, type RowHandlers, usePositionSource } from "./ListContext";
import { type ListedPin, listItems, type PinListItem } from "./listItems";
import { itemOffsets, listMetrics, type ListMetrics } from "./metrics";
import { PinRow } from "./PinRow";
import { expiryOf } from "./rowTexts";
import { tallRowHeight, tallRowMetrics, type TallRowMetrics } from "./tallRows";
import type { TrailMaps } from "./trailMaps";
import { TrailTotalsRow } from "./TrailTotalsRow";

const TOP_PX = 8;
const ROWS_PER_BATCH = 12;
/** Delay before rows out of view are rendered. */
const PREPARE_AFTER_MS = 500;

/** Without scroll anchoring: browsers would scroll along with a row that becomes a favourite. */
const LIST_STYLE = { overflowAnchor: "none" } as ViewStyle;

const AnimatedFlatList = Animated.createAnimatedComponent(FlatList<PinListItem>);

export interface PinListProps extends RowHandlers, TrailMaps {
  /** Already sorted. */
  pins: readonly ListedPin[];
  userLocation: LatLng | null;
  mode?: PinListMode;
  selectedPinId?: string | null;
  groups?: readonly PinGroup[];
  /** Shows the pins in their groups. */
  groupingEnabled?: boolean;
  /** Keeps `groups` in the given order instead of sorting them by name. */
  preserveGroupOrder?: boolean;
  favoritesCollapsed?: boolean;
  /** One list without sections. */
  flattenSections?: boolean;
  onToggleGroupCollapsed?: (groupId: string, collapsed: boolean) => void;
  /** The pins are in the trash. */
  trashed?: boolean;
  /** How long the trash keeps a pin; shows the remaining time. */
  trashRetentionMs?: number;
  /** Rows of pins with a trail show all its figures and its elevation chart. */
  tallTrailRows?: boolean;
  /** Each section with two or more trails begins with their totals. */
  trailTotals?: boolean;
  /** A trail end at most this far away reads "Nearby". */
  nearbyThresholdM?: number;
  /** Mean score in percent, by pin id. */
  accuracyByPin?: ReadonlyMap<string, number>;
  /** Pins that can't be played now. */
  tooClosePinIds?: ReadonlySet<string>;
  /** This pin can't be swiped to the trash. */
  swipeLockedPinId?: string | null;
  emptyIcon?: GlyphName;
  emptyTitle?: string;
  emptySubtitle?: string;
  /** When this changes, the list scrolls back to its top. */
  contentKey?: string;
  /** Above the first item, also of an empty list. */
  header?: ReactElement;
  footer?: ReactElement;
  /** Below the last item, above the bottom inset. */
  contentPaddingBottom?: number;
  onScroll?: ScrollHandlerProcessed;
}

/**
 * A hook of its own, so that React Compiler memoizes the result while the pins change. All hooks
 * are called first: the compiler doesn't memoize a value if a hook is called while it is built.
 */
function useListMetrics(): { metrics: ListMetrics; tall: TallRowMetrics } {
  const { height, fontScale: systemScale } = useWindowDimensions();
  const { width } = useRootViewSize();
  const { left, right } = useSafeAreaInsets();
  // Tall rows are only shown beside the floating button.
  const { marginStart, marginEnd } = useFabMargin();
  const { maxWidth = Infinity } = useColumn();
  const fontScale = Math.min(systemScale, MAX_FONT_SCALE);
  const metrics = listMetrics(height, fontScale);
  const listWidth = Math.min(maxWidth, width - left - right - marginStart - marginEnd);
  const room = { width: listWidth, windowHeight: height, fontScale };
  return { metrics, tall: tallRowMetrics(metrics, room) };
}

const NO_GROUPS: readonly PinGroup[] = [];

/** Virtualised list of pins. */
export function PinList({
  pins,
  userLocation,
  mode = "navigate",
  selectedPinId = null,
  groups = NO_GROUPS,
  groupingEnabled = false,
  preserveGroupOrder = false,
  favoritesCollapsed = false,
  flattenSections = false,
  onToggleGroupCollapsed,
  trashed = false,
  trashRetentionMs,
  trailPinIds,
  trailLengthByPin,
  trailEndpointsByPin,
  trailDurationByPin,
  trailStepsByPin,
  trailElevationByPin,
  tallTrailRows = false,
  trailTotals = false,
  nearbyThresholdM,
  accuracyByPin,
  tooClosePinIds,
  swipeLockedPinId = null,
  emptyIcon,
  emptyTitle,
  emptySubtitle,
  contentKey,
  header,
  footer,
  contentPaddingBottom,
  onScroll,
  onPinPress,
  onPinLongPress,
  onPinSwipeDelete,
  onPinSwipeFavorite,
}: PinListProps) {
  const t = useT();
  const language = useLanguage();
  const { metrics, tall } = useListMetrics();
  const { bottom } = useSafeAreaInsets();
  // In a low window the floating button stands beside the list, and only the tab bar below it.
  const isLow = isLowWindow(useWindowDimensions());
  const paddingBottom = (contentPaddingBottom ?? (isLow ? 120 : 204)) + bottom;
  const tabBarClearance = useTabBarClearance();
  const column = useColumn();
  const position = usePositionSource(userLocation);
  const listWidth = useSharedValue(0);
  const [headerHeight, setHeaderHeight] = useState(0);
  const units = useUnits();
  const list = useRef<ComponentRef<typeof AnimatedFlatList>>(null);
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [contentKey]);

  const expires = (pin: ListedPin) => expiryOf(pin, trashed, trashRetentionMs) !== null;
  const now = useMinuteClock(pins.some(expires));

  const items = listItems({
    pins,
    groups: groupingEnabled ? groups : NO_GROUPS,
    preserveGroupOrder,
    language,
    t,
    favoritesCollapsed,
    flattenSections: flattenSections || trashed,
    trailTotals: trailTotals && !trashed,
    trailLengthByPin,
    trailDurationByPin,
    trailStepsByPin,
  });
  const isTall = (pinId: string) => tallTrailRows && trailPinIds?.has(pinId) === true;
  const heightOf = (item: PinListItem) => {
    if (item.kind === "groupHeader") return metrics.headerHeight;
    if (item.kind === "trailTotals") return tall.totalsHeight;
    return isTall(item.id)
      ? tallRowHeight(trailElevationByPin?.get(item.id), tall)
      : metrics.rowHeight;
  };
  const offsets = itemOffsets(items, heightOf);

  const empty = (
    <EmptyList
      icon={emptyIcon ?? (trashed ? "trash-can" : "location-dot")}
      title={emptyTitle ?? t(trashed ? "groups.trashEmptyTitle" : "home.noPinsTitle")}
      subtitle={emptySubtitle ?? t(trashed ? "groups.trashEmptySubtitle" : "home.noPinsSubtitle")}
      bottomRoom={trashed || mode === "guess" ? undefined : tabBarClearance}
    />
  );
  // In the game, the list's header or footer shows statistics, which can exist without pins.
  if (pins.length === 0 && mode !== "guess") return empty;
  return (
    <ListContext
      value={{
        onPinPress,
        onPinLongPress,
        onPinSwipeDelete,
        onPinSwipeFavorite,
        metrics,
        tall,
        position,
        listWidth,
        units,
        mode,
        trashed,
        nearbyThresholdM,
        trailPinIds,
        trailLengthByPin,
        trailEndpointsByPin,
        trailDurationByPin,
        trailStepsByPin,
        trailElevationByPin,
      }}
    >
      <GroupedList>
        <AnimatedFlatList
          ref={list}
          data={items}
          keyExtractor={(item) => item.id}
          renderItem={({ item }) =>
            item.kind === "pin" ? (
              <PinRow
                pin={item.pin}
                position={item.position}
                aboveId={item.aboveId}
                belowId={item.belowId}
                rowHeight={heightOf(item)}
                tall={isTall(item.id)}
                selected={item.id === selectedPinId}
                locked={item.id === swipeLockedPinId}
                expiresAt={expiryOf(item.pin, trashed, trashRetentionMs)}
                now={expires(item.pin) ? now : 0}
                score={accuracyByPin?.get(item.id)}
                tooClose={tooClosePinIds?.has(item.id)}
              />
            ) : item.kind === "trailTotals" ? (
              <TrailTotalsRow totals={item} />
            ) : (
              <GroupHeader header={item} onToggle={onToggleGroupCollapsed} />
            )
          }
          getItemLayout={(_, index) => ({
            index,
            offset: (header ? headerHeight : 0) + TOP_PX + offsets[index]!,
            length: offsets[index + 1]! - offsets[index]!,
          })}
          initialNumToRender={ROWS_PER_BATCH}
          maxToRenderPerBatch={ROWS_PER_BATCH}
          windowSize={3}
          keyboardShouldPersistTaps="handled"
          // Rows out of view would delay the first press.
          updateCellsBatchingPeriod={PREPARE_AFTER_MS}
          // Clipping would remove a row while it is swiped out of the list.
          removeClippedSubviews={false}
          ListHeaderComponent={
            header && (
              <View onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}>
                {header}
              </View>
            )
          }
          ListEmptyComponent={empty}
          ListFooterComponent={footer}
          style={LIST_STYLE}
          contentContainerStyle={[column, { paddingTop: TOP_PX, paddingBottom }]}
          scrollIndicatorInsets={{ bottom }}
          onLayout={({ nativeEvent }) => listWidth.set(nativeEvent.layout.width)}
          onScroll={onScroll}
          scrollEventThrottle={16}
        />
      </GroupedList>
    </ListContext>
  );
}
