import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { Text } from "@/ui/text/Text";
import { SheetCard } from "./SheetCard";

/** Explains rallies until the user dismisses it. */
export function RallyIntro() {
  const t = useT();
  const colors = useM3Colors();
  return (
    <SheetCard icon="users" title={t("rally.introTitle")}>
      <Text style={[styles.body, { color: colors.onSurfaceVariant }]}>{t("rally.introBody")}</Text>
      <OutlinedButton
        label={t("rally.introDismiss")}
        color={colors.primary}
        height={44}
        onPress={() => useAppStore.getState().setHasDismissedRallyIntro(true)}
      />
    </SheetCard>
  );
}

const styles = StyleSheet.create({
  body: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
});
