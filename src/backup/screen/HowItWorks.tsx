/*
 * Explains the backup in a card of icon and text rows, and derives the row about the account from
 * the sign-in providers of the user. The screen calls accountInfo for that row and also takes the
 * icon of its signed-in row from it, so both show the same account type.
 */
import type { User } from "firebase/auth";
import { StyleSheet, View } from "react-native";
import { type TextKey, useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { SectionHeader } from "@/ui/list/SectionHeader";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Text } from "@/ui/text/Text";

interface Info {
  icon: GlyphName;
  /**
   * May be left out: only "brands" makes a difference when the row is drawn.
   */
  iconStyle?: "solid" | "brands";
  text: TextKey;
}

/** The accounts that the backup is linked to. */
export function accountInfo(user: User | null): Info {
  // Without a user the list is empty, which leads to the Google entry below. Just apple.com gives
  // the Apple entry, and apple.com with google.com the linked one. Any list without apple.com
  // counts as Google.
  const providers = user?.providerData.map(({ providerId }) => providerId) ?? [];
  if (!providers.includes("apple.com")) {
    return { icon: "google", iconStyle: "brands", text: "cloudBackup.infoAccountGoogle" };
  }
  return providers.includes("google.com")
    ? { icon: "link", iconStyle: "solid", text: "cloudBackup.infoAccountLinked" }
    : { icon: "apple", iconStyle: "brands", text: "cloudBackup.infoAccountApple" };
}

function InfoRow({ icon, iconStyle, text }: Info) {
  const t = useT();
  const color = useM3Colors().onSurfaceVariant;
  return (
    <View style={styles.row}>
      <View style={styles.icon}>
        <FaIcon name={icon} size={16} color={color} solid brand={iconStyle === "brands"} />
      </View>
      <Text style={[styles.text, { color }]}>{t(text)}</Text>
    </View>
  );
}

/** Explains the backup. `account` is null if the device doesn't support signing in. */
export function HowItWorks({ account }: { account: Info | null }) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <>
      <SectionHeader label={t("cloudBackup.infoTitle")} colors={colors} />
      <View style={[styles.card, { backgroundColor: colors.surfaceContainer }]}>
        <InfoRow icon="cloud-arrow-up" text="cloudBackup.infoWhat" />
        <InfoRow icon="right-left" text="cloudBackup.infoRestore" />
        {account && <InfoRow {...account} />}
        <InfoRow icon="lock" text="cloudBackup.infoPrivate" />
        <InfoRow icon="image" text="cloudBackup.infoPhotos" />
      </View>
    </>
  );
}

/**
 * The icon box is as high as one line of text, 20, so the icon stays level with the first line
 * when the text wraps.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: SETTINGS_GUTTER,
    paddingVertical: 6,
    paddingHorizontal: 16,
    borderRadius: 16,
  },
  row: { flexDirection: "row", paddingVertical: 10 },
  icon: { width: 40, height: 20, alignItems: "center", justifyContent: "center", marginEnd: 8 },
  text: { flex: 1, fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
});
