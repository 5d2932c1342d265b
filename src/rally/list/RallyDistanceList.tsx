import { type ReactNode, useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useLanguage, useT } from "@/i18n";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { useAgeClock } from "@/marks/freshness/useAgeClock";
import { useLastKnown } from "@/marks/freshness/useLastKnown";
import type { RallySnapshot } from "@/rally/core/records";
import { useFollowedRally } from "@/rally/members/followRally";
import { useAppStore } from "@/store/appStore";
import type { PinSortMode } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FAB_CLEARANCE } from "@/ui/fab/fabLayout";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { BANNER_GAP, BANNER_INSET } from "@/ui/status/StatusBanner";
import { TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { ListHeader } from "./ListHeader";
import { MemberFlow } from "./MemberFlow";
import { MemberRow } from "./MemberRow";
import { rallyRows } from "./rallyRows";

interface SeenRally {
  rally: RallySnapshot;
  ownUid: string;
}

/** Null until the first snapshot arrives. */
const useRally = () =>
  useFollowedRally<SeenRally | null>(true, null, (client, rallyId, ownUid, see) =>
    client.subscribeToRally(rallyId, (rally) => see({ rally, ownUid })),
  );

interface Props {
  sortMode: PinSortMode;
  /** Filters by name; blank for all. */
  filterQuery: string;
  /** Scrolls with the list, so that it takes no room from the members in a low window. */
  notice: ReactNode;
  /** Opens the rally sheet. */
  onManage: () => void;
}

/** The members of the active rally with their distance and the age of their position. */
export function RallyDistanceList({ sortMode, filterQuery, notice, onManage }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const language = useLanguage();
  const active = useAppStore((state) => state.activeRally);
  const userLocation = useDisplayedLocation();
  const seen = useRally();
  const now = useAgeClock(true);
  const [selectedUid, setSelectedUid] = useState<string | null>(null);
  const { scrollY, onScroll } = useScrollEdgeFade();
  const rows = seen
    ? rallyRows(seen.rally, {
        ownUid: seen.ownUid,
        userLocation,
        sortMode,
        query: filterQuery,
        language,
      })
    : [];
  const isLastKnown = useLastKnown(rows.map(({ at }) => at));
  if (!active) return null;
  const isAlone = seen !== null && Object.keys(seen.rally.members).length <= 1;
  const hasQuery = filterQuery.trim() !== "";
  return (
    <>
      <Animated.ScrollView
        onScroll={onScroll}
        scrollEventThrottle={16}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
      >
        {notice && <View style={styles.notice}>{notice}</View>}
        <ListHeader
          expiresAt={seen?.rally.meta?.expiresAt ?? active.expiresAt}
          now={now}
          onManage={onManage}
        />
        {!seen && (
          <View role="progressbar" style={styles.waiting}>
            <M3Spinner size={32} strokeWidth={3} color={colors.primary} />
          </View>
        )}
        {isAlone && !hasQuery && <Note text={t("rally.waitingForMembers")} />}
        {seen && hasQuery && rows.length === 0 && <Note text={t("home.noFilterMatchTitle")} />}
        {rows.map((row) => (
          <MemberRow
            key={row.uid}
            row={row}
            now={now}
            isLastKnown={isLastKnown(row.at)}
            onPress={() => setSelectedUid(row.uid)}
          />
        ))}
      </Animated.ScrollView>
      <TopFade scrollY={scrollY} />
      <MemberFlow
        rallyId={active.id}
        uid={selectedUid}
        rally={seen?.rally ?? null}
        onClose={() => setSelectedUid(null)}
      />
    </>
  );
}

function Note({ text }: { text: string }) {
  const { onSurfaceVariant } = useM3Colors();
  return <Text style={[styles.note, { color: onSurfaceVariant }]}>{text}</Text>;
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, paddingTop: 4, paddingBottom: FAB_CLEARANCE, gap: 8 },
  /** Cancels the list's insets, since the notice has its own. */
  notice: { marginHorizontal: -BANNER_INSET, marginBottom: -BANNER_GAP },
  waiting: { marginTop: 16, alignItems: "center" },
  note: {
    marginVertical: 16,
    textAlign: "center",
    fontFamily: Fonts.regular,
    fontSize: 13,
    lineHeight: 18,
  },
});
