import { type ReactElement, useState } from "react";
import { FlatList, useWindowDimensions, View } from "react-native";
import Animated, { type ScrollHandlerProcessed, useSharedValue } from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import type { LatLng } from "@/geo/types";
import { useLanguage } from "@/i18n";
import type { PinGroup, Trail } from "@/store/types";
import { MAX_FONT_SCALE } from "@/theme/fonts";
import { GroupedList } from "@/ui/list/GroupedList";
import { useUnits } from "@/ui/useUnits";
import { useMinuteClock } from "@/ui/useMinuteClock";
import { EmptyList, type EmptyState } from "./EmptyList";
import { GroupHeader } from "./GroupHeader";
import { ListContext, type RowHandlers, usePositionSource } from "./ListContext";
import { type ListedPin, listItems, type PinListItem } from "./listItems";
import { itemOffsets, listMetrics, type ListMetrics } from "./metrics";
import { PinRow } from "./PinRow";
import { goesAt } from "./rowTexts";
import { rowHeightOf, tallRowMetrics, type TallRowMetrics } from "./tallRows";
import { TrailTotalsRow } from "./TrailTotalsRow";

const TOP_PX = 8;
const SCREENFUL = 12;

const AnimatedFlatList = Animated.createAnimatedComponent(FlatList<PinListItem>);

/** What the rows show in the guessing game. */
interface GuessMarks {
  /** Score in percent, by pin id. */
  scores: ReadonlyMap<string, number>;
  /** Reason why a pin can't be played now, by pin id. */
  closed: ReadonlyMap<string, string>;
}

export interface PinListProps extends RowHandlers {
  /** Already sorted. */
  pins: readonly ListedPin[];
  /** If given, the pins are shown as targets of the guessing game. */
  guess?: GuessMarks;
  userLocation: LatLng | null;
  selectedPinId?: string | null;
  /** If given, the pins are shown in their groups. */
  groups?: readonly PinGroup[];
  favoritesCollapsed?: boolean;
  /** One list without sections. */
  flattenSections?: boolean;
  onToggleGroupCollapsed?: (groupId: string, collapsed: boolean) => void;
  /** If given, the pins are in the trash, which keeps them for this time. */
  trashRetentionMs?: number;
  trails?: Readonly<Record<string, Trail>>;
  /** Rows show all figures of their trails, and sections their totals. */
  tallTrailRows?: boolean;
  nearbyThresholdM?: number;
  /** This pin can't be swiped to the trash. */
  swipeLockedPinId?: string | null;
  emptyState: EmptyState;
  /** Above the first item, also of an empty list. */
  header?: ReactElement;
  footer?: ReactElement;
  /** Below the last item, above the bottom inset. */
  contentPaddingBottom?: number;
  onScroll?: ScrollHandlerProcessed;
}

/** A hook of its own, so that the compiler keeps the result while the pins change. */
function useListMetrics(): { metrics: ListMetrics; tall: TallRowMetrics } {
  const { width, height, fontScale: systemScale } = useWindowDimensions();
  const { left, right } = useSafeAreaInsets();
  const fontScale = Math.min(systemScale, MAX_FONT_SCALE);
  const metrics = listMetrics(height, fontScale);
  const room = { width: width - left - right, windowHeight: height, fontScale };
  return { metrics, tall: tallRowMetrics(metrics, room) };
}

const NO_GROUPS: readonly PinGroup[] = [];

/** Virtualised list of pins. */
export function PinList({
  pins,
  guess,
  userLocation,
  selectedPinId = null,
  groups = NO_GROUPS,
  favoritesCollapsed = false,
  flattenSections = false,
  onToggleGroupCollapsed,
  trashRetentionMs,
  trails,
  tallTrailRows = false,
  nearbyThresholdM,
  swipeLockedPinId = null,
  emptyState,
  header,
  footer,
  contentPaddingBottom = 204,
  onScroll,
  onPinPress,
  onPinLongPress,
  onPinSwipeDelete,
  onPinSwipeFavorite,
}: PinListProps) {
  const language = useLanguage();
  const { metrics, tall } = useListMetrics();
  const { bottom } = useSafeAreaInsets();
  const position = usePositionSource(userLocation);
  const listWidth = useSharedValue(0);
  const [headerHeight, setHeaderHeight] = useState(0);
  const units = useUnits();

  const trashed = trashRetentionMs !== undefined;
  const retentionMs = trashRetentionMs ?? null;
  const now = useMinuteClock(pins.some((pin) => goesAt(pin, retentionMs) !== null));

  const tallTrails = tallTrailRows ? trails : undefined;
  const items = listItems({
    pins,
    groups,
    language,
    favoritesCollapsed,
    flat: flattenSections || trashed,
    trails: tallTrails,
  });
  const offsets = itemOffsets(items, (item) => {
    if (item.kind === "groupHeader") return metrics.headerHeight;
    if (item.kind === "trailTotals") return tall.totalsHeight;
    return rowHeightOf(tallTrails?.[item.id], metrics, tall);
  });

  if (pins.length === 0 && !header) return <EmptyList {...emptyState} />;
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
        nearbyThresholdM,
        trashRetentionMs: retentionMs,
      }}
    >
      <GroupedList>
        <AnimatedFlatList
          data={items}
          keyExtractor={(item) => item.id}
          renderItem={({ item }) =>
            item.kind === "pin" ? (
              <PinRow
                pin={item.pin}
                position={item.position}
                aboveId={item.aboveId}
                belowId={item.belowId}
                trailPoints={trails?.[item.id]?.points}
                tallTrail={tallTrails?.[item.id]}
                selected={item.id === selectedPinId}
                locked={item.id === swipeLockedPinId}
                now={goesAt(item.pin, retentionMs) === null ? 0 : now}
                isTarget={guess !== undefined}
                score={guess?.scores.get(item.id)}
                closedFor={guess?.closed.get(item.id)}
              />
            ) : item.kind === "trailTotals" ? (
              <TrailTotalsRow totals={item.totals} />
            ) : (
              <GroupHeader header={item} onToggle={onToggleGroupCollapsed} />
            )
          }
          getItemLayout={(_, index) => ({
            index,
            offset: (header ? headerHeight : 0) + TOP_PX + offsets[index]!,
            length: offsets[index + 1]! - offsets[index]!,
          })}
          initialNumToRender={SCREENFUL}
          maxToRenderPerBatch={SCREENFUL}
          windowSize={5}
          // Clipping would remove a row while it is swiped out of the list.
          removeClippedSubviews={false}
          ListHeaderComponent={
            header && (
              <View onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}>
                {header}
              </View>
            )
          }
          ListEmptyComponent={<EmptyList {...emptyState} />}
          ListFooterComponent={footer}
          contentContainerStyle={{
            paddingTop: TOP_PX,
            paddingBottom: contentPaddingBottom + bottom,
          }}
          scrollIndicatorInsets={{ bottom }}
          onLayout={({ nativeEvent }) => listWidth.set(nativeEvent.layout.width)}
          onScroll={onScroll}
          scrollEventThrottle={16}
        />
      </GroupedList>
    </ListContext>
  );
}
