import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useT } from "@/i18n";
import { useAgeClock } from "@/location/freshness/useAgeClock";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { Text } from "@/ui/text/Text";
import { ActiveRally } from "./ActiveRally";
import { EmptyRally } from "./EmptyRally";
import { EndsInLabel } from "./EndsInLabel";
import { RallyIntro } from "./RallyIntro";
import { SharingBanners } from "./SharingBanners";
import type { RallySheetState } from "./useRallySheet";

interface Props {
  sheet: RallySheetState;
  onLeft: () => void;
}

export function RallySheetContent({ sheet, onLeft }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const rally = useAppStore((state) => state.activeRally);
  const hasIntro = useAppStore((state) => !state.hasDismissedRallyIntro);
  const now = useAgeClock(rally !== null);
  const isLow = isLowWindow(useWindowDimensions());
  return (
    <View style={[styles.column, isLow && styles.low]}>
      <View>
        <Text role="heading" numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
          {rally?.name || t("rally.title")}
        </Text>
        {rally && (
          <EndsInLabel
            expiresAt={rally.expiresAt}
            now={now}
            color={colors.onSurfaceVariant}
            showEndTime
            style={styles.ends}
          />
        )}
      </View>
      {hasIntro && <RallyIntro />}
      {rally ? (
        <>
          <SharingBanners now={now} />
          <ActiveRally
            code={rally.id}
            isBusy={sheet.isBusy}
            onLeave={() => void sheet.leave().then(onLeft)}
          />
        </>
      ) : (
        <EmptyRally sheet={sheet} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 16 },
  low: { gap: 10 },
  title: { fontFamily: Fonts.semiBold, fontSize: 22, lineHeight: 28 },
  ends: { marginTop: 2, fontSize: 15, lineHeight: 20 },
});
