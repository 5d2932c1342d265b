/*
 * Lists the caches of a search sorted by distance, with a placeholder while there are none and a
 * footer below. `CacheList` derives its rows from `state` and the user's position, and hands the
 * same `state` to `NothingYet` and `ListEnd`, which pick what to show from its pending, error and
 * cursor fields. Nothing is fetched here; loading more is left to the `onLoadMore` callback.
 */
import { useMemo } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { Geocache } from "@/geocaching/model/geocache";
import type { CacheSearchState } from "@/geocaching/query/createCacheSearch";
import { attributionLines } from "@/geocaching/service/providers";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { FaIcon } from "@/ui/icons/FaIcon";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { GeocacheRow } from "./GeocacheRow";

interface Props {
  state: CacheSearchState;
  /**
   * Null while the position is unknown. Rows are then sorted from the centre of the search and
   * show no distance.
   */
  user: LatLng | null;
  onPress: (cache: Geocache) => void;
  onLoadMore: () => void;
}

/** Nearest first, from the user or the centre of the search. */
function byDistance(caches: readonly Geocache[], from: LatLng | null) {
  // With no point to measure from, the given order stays. The 0 is a filler that never reaches the
  // screen, because `from` is null here only if `user` is null too, and then the row gets no
  // distance.
  if (!from) return caches.map((cache) => ({ cache, awayM: 0 }));
  // `map` makes a new array first, so `sort`, which works in place, doesn't reorder the caller's
  // list. It also measures each distance once rather than at every comparison.
  return caches
    .map((cache) => ({ cache, awayM: distanceBetween(from, cache) }))
    .sort((a, b) => a.awayM - b.awayM);
}

/** The results of a search. */
export function CacheList({ state, user, onPress, onLoadMore }: Props) {
  const units = useUnits();
  const { bottom } = useSafeAreaInsets();
  const { scrollY, onScroll } = useScrollEdgeFade();
  const { caches, query } = state;
  const center = query?.center ?? null;
  // Sorts again when the caches or the starting point change, not on other renders. The whole list
  // is sorted, so caches of a later page can land between rows that are already shown.
  const rows = useMemo(() => byDistance(caches, user ?? center), [caches, user, center]);
  return (
    <View style={styles.fill}>
      <Animated.FlatList
        data={rows}
        keyExtractor={({ cache }) => cache.uid}
        renderItem={({ item: { cache, awayM } }) => (
          <GeocacheRow
            cache={cache}
            distance={user && units.distanceParts(awayM)}
            onPress={() => onPress(cache)}
          />
        )}
        ListEmptyComponent={<NothingYet state={state} />}
        ListFooterComponent={<ListEnd state={state} onLoadMore={onLoadMore} />}
        onScroll={onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={{ paddingBottom: bottom + 24 }}
      />
      <TopFade scrollY={scrollY} />
    </View>
  );
}

/**
 * Fills the list while it has no rows: a spinner during a search, otherwise the message that
 * nothing was found.
 */
function NothingYet({ state: { pending, error } }: Pick<Props, "state">) {
  const t = useT();
  const colors = useM3Colors();
  // A failed search says nothing about whether caches exist, so the "no results" text must not
  // appear.
  if (error) return null;
  return (
    <View style={styles.empty}>
      {pending ? (
        <M3Spinner />
      ) : (
        <>
          <FaIcon name="box-open" size={32} color={colors.outline} solid />
          <Text role="status" style={[styles.emptyText, { color: colors.onSurfaceVariant }]}>
            {t("geocache.noResults")}
          </Text>
        </>
      )}
    </View>
  );
}

/**
 * The list draws its footer even without rows, so the attribution lines show for an empty result
 * too.
 */
function ListEnd({ state, onLoadMore }: Pick<Props, "state" | "onLoadMore">) {
  const t = useT();
  const { onSurfaceVariant } = useM3Colors();
  const { caches, nextCursor, pending } = state;
  // The button is there if another page exists, and it stays as a loading indicator while a
  // request runs below existing rows. In a first search, with no caches and no cursor, it is left
  // out, and the spinner of `NothingYet` stands alone.
  const hasButton = nextCursor !== undefined || (pending !== null && caches.length > 0);
  return (
    <View style={styles.end}>
      {hasButton && (
        <Button
          variant="secondary"
          title={t("geocache.loadMore")}
          loading={pending !== null}
          onPress={onLoadMore}
        />
      )}
      <View>
        {attributionLines().map((line) => (
          <Text key={line} style={[styles.credit, { color: onSurfaceVariant }]}>
            {line}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  empty: { alignItems: "center", gap: 16, paddingVertical: 48, paddingHorizontal: 32 },
  emptyText: { fontFamily: Fonts.regular, fontSize: 15, lineHeight: 21, textAlign: "center" },
  end: { gap: 16, paddingTop: 12, paddingHorizontal: 20 },
  credit: { fontFamily: Fonts.regular, fontSize: 12, lineHeight: 18, textAlign: "center" },
});
