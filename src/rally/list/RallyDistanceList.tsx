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
  /** Looked for in the names. */
  query: string;
  /** Above all else, where it would keep a low window from the people. */
  notice: ReactNode;
  /** Leads to where the rally is shown to others and left. */
  onManage: () => void;
}

/** Everyone in the active rally: how far away they are, and how old that news is. */
export function RallyDistanceList({ sortMode, query, notice, onManage }: Props) {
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
    ? rallyRows(seen.rally, { ownUid: seen.ownUid, userLocation, sortMode, query, language })
    : [];
  const isLastKnown = useLastKnown(rows.map(({ at }) => at));
  if (!active) return null;
  const isAlone = seen !== null && Object.keys(seen.rally.members).length <= 1;
  const hasQuery = query.trim() !== "";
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
  /** It keeps its own distance from the sides. */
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
