/*
 * Lets the user pick a launcher icon from cards. A press runs `choose`, which writes the store
 * first and then asks the platform for the switch, so the checked card follows the store and not
 * the launcher. If the platform call rejects, a dialog opens, and closing it clears the flag.
 */
import { useState } from "react";
import { Image, StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { setAppIcon as switchLauncherIcon } from "@/platform/launcherIcon";
import { useAppStore } from "@/store/appStore";
import { APP_ICONS, type AppIconEntry, nativeIconName } from "@/theme/appIcons";
import { hapticCategoryPick } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { RadioCard } from "@/ui/choice/RadioCard";
import { M3Dialog } from "@/ui/dialog/M3Dialog";
import { BANNER_INSET, StatusBanner } from "@/ui/status/StatusBanner";
import { useDeferredMount } from "@/ui/useDeferredMount";
import { ChoiceScreen } from "./ChoiceScreen";

/** Earlier releases offered "carbon" too; a stored one stays in use. */
const CHOICES = APP_ICONS.filter(({ id }) => id !== "carbon");

/**
 * With "carbon" stored, no card is checked, because `CHOICES` leaves it out.
 */
export function AppIconScreen() {
  const t = useT();
  const colors = useM3Colors();
  const stored = useAppStore((state) => state.appIcon);
  const setAppIcon = useAppStore((state) => state.setAppIcon);
  // While this is false, only the title and the description are visible; the notice and the cards
  // with their images come in a later render.
  const isSettled = useDeferredMount();
  const [hasFailed, setHasFailed] = useState(false);

  async function choose(icon: AppIconEntry) {
    // A press on the checked card ends here: no haptic, no store write and no call to the
    // platform.
    if (icon.id === stored) return;
    hapticCategoryPick();
    setAppIcon(icon.id);
    // The press handler drops the promise with `void`, so a failure has to be caught here;
    // otherwise it would end as an unhandled rejection and the user would see nothing.
    try {
      await switchLauncherIcon(nativeIconName(icon));
    } catch (error) {
      console.warn("[app-icon] setAppIcon failed:", error);
      setHasFailed(true);
    }
  }
  return (
    <>
      <ChoiceScreen
        title={t("appIcon.title")}
        description={t("appIcon.description")}
        notice={
          isSettled && (
            <View style={styles.notice}>
              <StatusBanner severity="info" message={t("appIcon.launcherNote")} />
            </View>
          )
        }
      >
        {isSettled &&
          CHOICES.map((icon) => (
            <RadioCard
              key={icon.id}
              title={t(icon.labelKey)}
              subtitle={t(icon.subtitleKey)}
              picture={
                <Image
                  aria-hidden
                  source={icon.preview}
                  style={[styles.picture, { backgroundColor: colors.surfaceContainerHigh }]}
                />
              }
              checked={icon.id === stored}
              onPress={() => void choose(icon)}
            />
          ))}
      </ChoiceScreen>
      <M3Dialog
        visible={hasFailed}
        onDismiss={() => setHasFailed(false)}
        title={t("appIcon.changeFailedTitle")}
        message={t("appIcon.changeFailedMessage")}
        actions={[{ label: t("common.ok"), onPress: () => setHasFailed(false) }]}
      />
    </>
  );
}

/**
 * The negative margin makes the notice wider than the content by `BANNER_INSET` on each side.
 */
const styles = StyleSheet.create({
  notice: { marginHorizontal: -BANNER_INSET },
  picture: { width: 64, height: 64, borderRadius: 14 },
});
