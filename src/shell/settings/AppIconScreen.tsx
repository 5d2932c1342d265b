import { useState } from "react";
import { Image, StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { setLauncherIcon } from "@/platform/launcherIcon";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";
import { APP_ICONS } from "@/theme/appIcons";
import { hapticCategoryPick } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { RadioCard } from "@/ui/choice/RadioCard";
import { M3Dialog } from "@/ui/dialog/M3Dialog";
import { BANNER_INSET, StatusBanner } from "@/ui/status/StatusBanner";
import { useDeferredMount } from "@/ui/useDeferredMount";
import { ChoiceScreen } from "./ChoiceScreen";

/** "carbon" can be stored since an earlier release, and isn't offered any more. */
const CHOICES = [
  { id: "default", title: "appIcon.lightLabel", subtitle: "appIcon.lightSubtitle" },
  { id: "dark", title: "appIcon.darkLabel", subtitle: "appIcon.darkSubtitle" },
] as const;

export function AppIconScreen() {
  const t = useT();
  const colors = useM3Colors();
  const stored = useAppStore((state) => state.appIcon);
  const setAppIcon = useAppStore((state) => state.setAppIcon);
  const isSettled = useDeferredMount();
  const [hasFailed, setHasFailed] = useState(false);

  async function choose(id: StateFields["appIcon"]) {
    if (id === stored) return;
    hapticCategoryPick();
    setAppIcon(id);
    try {
      await setLauncherIcon(APP_ICONS[id]);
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
          CHOICES.map(({ id, title, subtitle }) => (
            <RadioCard
              key={id}
              title={t(title)}
              subtitle={t(subtitle)}
              picture={
                <Image
                  aria-hidden
                  source={APP_ICONS[id].picture}
                  style={[styles.picture, { backgroundColor: colors.surfaceContainerHigh }]}
                />
              }
              checked={id === stored}
              onPress={() => void choose(id)}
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

const styles = StyleSheet.create({
  notice: { marginHorizontal: -BANNER_INSET },
  picture: { width: 64, height: 64, borderRadius: 14 },
});
