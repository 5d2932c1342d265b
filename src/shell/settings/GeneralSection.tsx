/*
 * Draws two rows that change their setting in place instead of opening a screen. A press passes
 * the stored value and the list of choices to `nextOf` and writes the result to the app store,
 * which renders the row again with the new text.
 */
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { HAPTIC_LABELS, HAPTIC_PROFILES, nextOf, UNIT_CHOICES, unitsText } from "./choices";
import { MobileVibrateIcon } from "./MobileVibrateIcon";
import { SettingsSection } from "./SettingsSection";

export function GeneralSection() {
  const t = useT();
  const hapticProfile = useAppStore((state) => state.hapticProfile);
  const unitSystem = useAppStore((state) => state.unitSystem);
  const elevationUnitSystem = useAppStore((state) => state.elevationUnitSystem);
  const setHapticProfile = useAppStore((state) => state.setHapticProfile);
  const setUnitSystem = useAppStore((state) => state.setUnitSystem);
  const setElevationUnitSystem = useAppStore((state) => state.setElevationUnitSystem);
  return (
    <SettingsSection label={t("settings.general")}>
      <SettingsRow
        label={t("settings.hapticProfile")}
        value={t(HAPTIC_LABELS[hapticProfile])}
        iconNode={(color) => <MobileVibrateIcon color={color} />}
        onPress={() => setHapticProfile(nextOf(HAPTIC_PROFILES, hapticProfile))}
      />
      <SettingsRow
        label={t("settings.units")}
        value={unitsText(unitSystem, elevationUnitSystem, t)}
        icon="ruler-combined"
        onPress={() => {
          // The next choice is found from `unitSystem` alone and written to both fields. If the
          // two differed before, a press makes them equal again.
          const next = nextOf(UNIT_CHOICES, unitSystem);
          setUnitSystem(next);
          setElevationUnitSystem(next);
        }}
      />
    </SettingsSection>
  );
}
