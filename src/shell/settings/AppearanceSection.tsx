/*
 * Draws the rows for the side of the FAB, night mode and AMOLED mode. Each row shows a value from
 * the app store and writes through a store setter, so a press comes back as a new render and the
 * section keeps no state of its own.
 */
import { useT } from "@/i18n";
import { FAB_FACE_ROW_SIZE } from "@/pins/fab/fabLayout";
import { PellmoraFabFace } from "@/pins/fab/PellmoraFabFace";
import { useAppStore } from "@/store/appStore";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { SettingsToggleRow } from "@/ui/settings/SettingsToggleRow";
import { SettingsSection } from "./SettingsSection";

export function AppearanceSection() {
  const t = useT();
  // The row flips between two values: "right" becomes "left", and anything else becomes "right".
  const fabSide = useAppStore((state) => state.fabSide);
  const nightMode = useAppStore((state) => state.nightMode);
  // Night mode only locks the AMOLED row and changes its subtitle. The row still shows the stored
  // value, and nothing in this section writes it when night mode is switched.
  const amoledMode = useAppStore((state) => state.amoledMode);
  const setFabSide = useAppStore((state) => state.setFabSide);
  const setNightMode = useAppStore((state) => state.setNightMode);
  const setAmoledMode = useAppStore((state) => state.setAmoledMode);
  return (
    <SettingsSection label={t("settings.appearance")}>
      <SettingsRow
        label={t("settings.fabSide")}
        subtitle={t("settings.fabSideSubtitle")}
        value={t(fabSide === "left" ? "settings.fabSideLeft" : "settings.fabSideRight")}
        accessibilityHint={t("settings.fabSideCycleHint")}
        iconNode={() => <PellmoraFabFace size={FAB_FACE_ROW_SIZE} />}
        onPress={() => setFabSide(fabSide === "right" ? "left" : "right")}
      />
      <SettingsToggleRow
        label={t("settings.nightMode")}
        subtitle={t("settings.nightModeSubtitle")}
        icon="moon"
        iconStyle="solid"
        value={nightMode}
        onValueChange={setNightMode}
      />
      <SettingsToggleRow
        label={t("settings.amoled")}
        subtitle={t(nightMode ? "settings.amoledNightModeActive" : "settings.amoledSubtitle")}
        icon="circle-half-stroke"
        iconStyle="solid"
        value={amoledMode}
        onValueChange={setAmoledMode}
        disabled={nightMode}
      />
    </SettingsSection>
  );
}
