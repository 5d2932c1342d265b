/*
 * Lists the members of the active rally under a header that shows when it expires. Snapshots
 * arrive through `useRally`, and `rallyRows` filters, sorts and measures them on each render.
 * Pressing a row stores its uid in `selectedUid`, which `MemberFlow` receives together with the
 * current snapshot; closing sets it back to null. Until the first snapshot, a spinner stands in
 * for the rows and the expiry comes from the store.
 */
import { type ComponentRef, type ReactNode, useEffect, useRef, useState } from "react";
import { Keyboard, StyleSheet, View } from "react-native";
import Animated, { type ScrollHandlerProcessed } from "react-native-reanimated";
import { useT } from "@/i18n";
import { useAgeClock } from "@/location/freshness/useAgeClock";
import { useDisplayedLocation, useSortOrigin } from "@/location/useUserLocation";
import type { RallySnapshot } from "@/rally/core/records";
import { useFollowedRally } from "@/rally/members/useFollowedRally";
import { useAppStore } from "@/store/appStore";
import type { PinSortMode } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FAB_CLEARANCE } from "@/ui/fab/fabLayout";
import { useColumn } from "@/ui/layout/useColumn";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { BANNER_GAP, BANNER_INSET } from "@/ui/status/StatusBanner";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { ListHeader } from "./ListHeader";
import { MemberFlow } from "./MemberFlow";
import { MemberRow } from "./MemberRow";
import { rallyRows } from "./rallyRows";

/**
 * Both values are reported in one object, so rows are not built from a snapshot whose own uid is
 * still unknown.
 */
interface RallyState {
  rally: RallySnapshot;
  ownUid: string;
}

/** Null until the first snapshot arrives. */
const useRally = () =>
  useFollowedRally<RallyState | null>(true, null, (client, rallyId, ownUid, report) =>
    client.subscribeToRally(rallyId, (rally) => report({ rally, ownUid })),
  );

export interface RallyDistanceListProps {
  /**
   * "name" sorts by name and "nearby" by distance; `rallyRows` treats another mode as newest
   * position first.
   */
  sortMode: PinSortMode;
  /** Filters by name; blank for all. */
  filterQuery: string;
  /** Shown above the members, and scrolled with them. */
  header?: ReactNode;
  /** Height of the notices over the end of the list. */
  noticeHeight?: number;
  /** Opens the rally sheet. */
  onManage: () => void;
  /**
   * A Reanimated handler, which is why the list is an `Animated.ScrollView` and not a plain one.
   */
  onScroll: ScrollHandlerProcessed;
}

/** The members of the active rally with their distance and the age of their position. */
export function RallyDistanceList({
  sortMode,
  filterQuery,
  header,
  noticeHeight = 0,
  onManage,
  onScroll,
}: RallyDistanceListProps) {
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits();
  const column = useColumn();
  const active = useAppStore((state) => state.activeRally);
  const userLocation = useDisplayedLocation();
  // Decides the order, while `userLocation` decides whether distances are shown. With an origin
  // but no displayed location, "nearby" still sorts and the rows have null `distanceParts`.
  const sortOrigin = useSortOrigin();
  const loaded = useRally();
  // One clock for the header and the rows, so their times are reckoned from the same moment.
  const now = useAgeClock(true);
  const [selectedUid, setSelectedUid] = useState<string | null>(null);
  // Null while no rally is active, as nothing is rendered then; hence the `?.` in the effect.
  const list = useRef<ComponentRef<typeof Animated.ScrollView>>(null);
  // A new order or filter begins at the top.
  useEffect(() => list.current?.scrollTo({ y: 0, animated: false }), [sortMode, filterQuery]);
  const rows = loaded
    ? rallyRows(loaded.rally, {
        ownUid: loaded.ownUid,
        userLocation,
        sortOrigin,
        sortMode,
        filterQuery,
        units,
      })
    : [];
  // Every row gets this handler, the user's own included, whose `tappable` is false.
  const open = (uid: string) => {
    // A filter field that keeps the focus can bring the keyboard back when the sheet closes.
    Keyboard.dismiss();
    setSelectedUid(uid);
  };
  // Has to stay below the hooks, since React needs the same hooks in the same order on each
  // render.
  if (!active) return null;
  // Counts the unfiltered members, so a filter that hides everybody does not make the user seem
  // alone. One member gives true, two give false, and a rally still loading gives false.
  const isAlone = loaded !== null && Object.keys(loaded.rally.members).length <= 1;
  // Trimmed as in `rallyRows`, so a query of spaces counts as no filter in both places.
  const hasQuery = filterQuery.trim() !== "";
  return (
    <>
      <Animated.ScrollView
        ref={list}
        onScroll={onScroll}
        scrollEventThrottle={16}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[
          column,
          styles.list,
          { paddingBottom: FAB_CLEARANCE + noticeHeight },
        ]}
      >
        {header && <View style={styles.header}>{header}</View>}
        <ListHeader
          expiresAt={loaded?.rally.meta?.expiresAt ?? active.expiresAt}
          now={now}
          onManage={onManage}
        />
        {!loaded && (
          <View accessible role="progressbar" style={styles.waiting}>
            <M3Spinner size={32} strokeWidth={3} color={colors.primary} />
          </View>
        )}
        {isAlone && !hasQuery && <Note text={t("rally.waitingForMembers")} />}
        {loaded && hasQuery && rows.length === 0 && <Note text={t("home.noFilterMatchTitle")} />}
        {rows.map((row) => (
          <MemberRow key={row.uid} row={row} now={now} onPress={() => open(row.uid)} />
        ))}
      </Animated.ScrollView>
      <MemberFlow
        rallyId={active.id}
        uid={selectedUid}
        rally={loaded?.rally ?? null}
        onClose={() => setSelectedUid(null)}
      />
    </>
  );
}

/**
 * Stands in the list for missing rows. The two uses exclude each other, as one needs a query and
 * the other needs none.
 */
function Note({ text }: { text: string }) {
  const { onSurfaceVariant } = useM3Colors();
  return <Text style={[styles.note, { color: onSurfaceVariant }]}>{text}</Text>;
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, paddingTop: 4, gap: 8 },
  /** Cancels the list's insets, since a banner has its own. */
  header: { marginHorizontal: -BANNER_INSET, marginBottom: -BANNER_GAP },
  waiting: { marginTop: 16, alignItems: "center" },
  note: {
    marginVertical: 16,
    textAlign: "center",
    fontFamily: Fonts.regular,
    fontSize: 13,
    lineHeight: 18,
  },
});
