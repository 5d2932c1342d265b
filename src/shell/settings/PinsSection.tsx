/*
 * Shows a settings section with two rows that lead to the pin groups and to the trash. The trash
 * row also tells how many pins are in it, read from the app store.
 */
import { useRouter } from "expo-router";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { SettingsSection } from "./SettingsSection";

export function PinsSection() {
  const t = useT();
  const router = useRouter();
  // Selects the length and not the list, so a change that leaves the count the same doesn't render
  // the section again. At 0 the row shows the text for an empty trash.
  const trashedCount = useAppStore((state) => state.trashedPins.length);
  return (
    <SettingsSection label={t("settings.pinsSection")}>
      <SettingsRow
        label={t("groups.manageTitle")}
        subtitle={t("groups.manageRowSubtitle")}
        icon="layer-group"
        onPress={() => router.push("/pin-groups")}
      />
      <SettingsRow
        label={t("groups.trash")}
        subtitle={
          trashedCount > 0
            ? t("groups.pinCount", { count: trashedCount })
            : t("groups.trashRowEmpty")
        }
        icon="trash-can"
        iconStyle="solid"
        onPress={() => router.push("/trash")}
      />
    </SettingsSection>
  );
}
