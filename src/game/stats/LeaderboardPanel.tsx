/*
 * Placeholder panel for the leaderboards, with a sign-in button where one makes sense. The auth
 * hook decides what is shown: nothing while it initializes, then one of three texts, for a
 * signed-in user, for one who can sign in, and for when sign-in is not possible. The button goes
 * with the second text only. Its handler does not set the user itself; the panel changes when the
 * hook reports one.
 */
import { useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { canSignIn } from "@/account/canSignIn";
import { ensureBackupSignIn } from "@/account/signIn";
import { useBackupAuth } from "@/account/useBackupAuth";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { FaIcon } from "@/ui/icons/FaIcon";
import { LOW_WINDOW_PX } from "@/ui/layout/lowWindow";
import { useTabBarClearance } from "@/ui/layout/useTabBarClearance";
import { Text } from "@/ui/text/Text";

/** Sign-in for the coming leaderboards. */
export function LeaderboardPanel() {
  const t = useT();
  const colors = useM3Colors();
  const clearance = useTabBarClearance();
  // The icon is left out below LOW_WINDOW_PX, which leaves more room for the texts and the button.
  const { height } = useWindowDimensions();
  const { user, initializing } = useBackupAuth();
  const [isBusy, setBusy] = useState(false);
  // Keeps the sign-in text from flashing up before the user is known. Hooks must stay above this
  // early return, since React needs the same ones in each render.
  if (initializing) return null;

  const text = user
    ? "guess.leaderboardComingSoon"
    : canSignIn()
      ? "guess.leaderboardSignInBody"
      : "guess.leaderboardUnavailable";
  async function signIn() {
    setBusy(true);
    await ensureBackupSignIn();
    setBusy(false);
  }
  return (
    <View style={[styles.panel, { paddingBottom: clearance }]}>
      {height >= LOW_WINDOW_PX && (
        <FaIcon name="ranking-star" size={48} color={colors.outlineVariant} solid />
      )}
      <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {t("guess.leaderboardTitle")}
      </Text>
      <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>{t(text)}</Text>
      {!user && canSignIn() && (
        <View style={styles.button}>
          <Button
            icon="right-to-bracket"
            title={t("guess.leaderboardSignInGoogle")}
            loading={isBusy}
            onPress={() => void signIn()}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { flex: 1, alignItems: "center", justifyContent: "center", paddingHorizontal: 32, gap: 8 },
  title: { marginTop: 12, fontFamily: Fonts.semiBold, fontSize: 18, lineHeight: 24 },
  text: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20, textAlign: "center" },
  button: { marginTop: 12 },
});
