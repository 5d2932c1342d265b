import { type ComponentProps } from "react";
import { StyleSheet, View } from "react-native";
import { type TextKey, useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { SectionHeader } from "@/ui/list/SectionHeader";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Text } from "@/ui/text/Text";
import type { accountLook } from "./accountLook";

interface InfoRowProps extends Pick<ComponentProps<typeof FaIcon>, "name" | "brand"> {
  text: TextKey;
}

function InfoRow({ name, brand = false, text }: InfoRowProps) {
  const t = useT();
  const color = useM3Colors().onSurfaceVariant;
  return (
    <View style={styles.row}>
      <View style={styles.icon}>
        <FaIcon name={name} size={16} color={color} solid={!brand} brand={brand} />
      </View>
      <Text style={[styles.text, { color }]}>{t(text)}</Text>
    </View>
  );
}

interface Props {
  /** Null where nobody can sign in. */
  account: ReturnType<typeof accountLook> | null;
}

export function HowItWorks({ account }: Props) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <>
      <SectionHeader label={t("cloudBackup.infoTitle")} colors={colors} />
      <View style={[styles.card, { backgroundColor: colors.surfaceContainer }]}>
        <InfoRow name="cloud-arrow-up" text="cloudBackup.infoWhat" />
        <InfoRow name="right-left" text="cloudBackup.infoRestore" />
        {account && (
          <InfoRow name={account.icon} brand={account.iconStyle === "brands"} text={account.text} />
        )}
        <InfoRow name="lock" text="cloudBackup.infoPrivate" />
        <InfoRow name="image" text="cloudBackup.infoPhotos" />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    marginHorizontal: SETTINGS_GUTTER,
    paddingVertical: 6,
    paddingStart: 16,
    paddingEnd: 16,
    borderRadius: 16,
  },
  row: { flexDirection: "row", paddingVertical: 10 },
  icon: { width: 40, height: 20, alignItems: "center", justifyContent: "center", marginEnd: 8 },
  text: { flex: 1, fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
});
