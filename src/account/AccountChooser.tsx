/*
 * Shows a sheet in which one of several sample people is picked. The question comes from a shared
 * store and brings both the people and the callback for the answer. A tap on a person answers with
 * that person; cancelling or closing the sheet answers with null. Nothing here hides the sheet: it
 * stays visible until the store's question becomes null.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import type { SamplePerson } from "@/platform/googleSignIn/types";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { GroupedListItem } from "@/ui/list/GroupedList";
import { GROUPED_ROW_GAP, groupedPositionAt } from "@/ui/list/groupedRows";
import { SettingsRowBody } from "@/ui/settings/SettingsRowBody";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { SheetCancel } from "@/ui/sheet/SheetCancel";
import { Text } from "@/ui/text/Text";
import { useLastShown } from "@/ui/useLastShown";
import { useAccountQuestion } from "./accountChoice";

/** The account chooser of the local cloud, with its sample people. */
export function AccountChooser() {
  const t = useT();
  const question = useAccountQuestion((state) => state.question);
  // The sheet's visibility follows the question, but its content follows this value, so that
  // people and callback are still there when the question is already gone.
  const shown = useLastShown(question);
  // Until there is something to show, no sheet is mounted at all. This must stay below the hooks,
  // which have to run on each render.
  if (!shown) return null;
  return (
    <BottomSheet
      visible={question !== null}
      onClose={() => shown.answer(null)}
      accessibilityLabel={t("cloudBackup.chooseProviderTitle")}
    >
      <People people={shown.people} onChoose={shown.answer} />
    </BottomSheet>
  );
}

/**
 * A null passed to onChoose means that nobody was chosen.
 */
interface Props {
  people: readonly SamplePerson[];
  onChoose: (person: SamplePerson | null) => void;
}

/**
 * Lists the people as one group of rows. Each row needs its index and the total, from which its
 * position in the group is worked out. Name and email are joined into one label, so a screen
 * reader reads them together.
 */
function People({ people, onChoose }: Props) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <>
      <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {t("cloudBackup.chooseProviderTitle")}
      </Text>
      <Text style={[styles.note, { color: colors.onSurfaceVariant }]}>
        {t("cloudBackup.sampleAccounts")}
      </Text>
      <View style={styles.people}>
        {people.map((person, index) => (
          <GroupedListItem
            key={person.sub}
            item={groupedPositionAt(index, people.length)}
            style={{ backgroundColor: colors.surfaceContainer }}
          >
            <PlatformPressable
              scrollCancel
              accessibilityLabel={listed([person.name, person.email])}
              haptic={hapticTabSwitch}
              onPress={() => onChoose(person)}
            >
              <SettingsRowBody
                icon="user"
                iconStyle="solid"
                label={person.name}
                subtitle={person.email}
              />
            </PlatformPressable>
          </GroupedListItem>
        ))}
      </View>
      <SheetCancel onPress={() => onChoose(null)} />
    </>
  );
}

/**
 * Colours are missing here because they depend on the theme and are added while rendering.
 */
const styles = StyleSheet.create({
  title: { fontFamily: Fonts.semiBold, fontSize: 22, lineHeight: 28 },
  note: { marginTop: 4, marginBottom: 16, fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  people: { gap: GROUPED_ROW_GAP, marginBottom: 8 },
});
