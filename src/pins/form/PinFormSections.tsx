import { type ReactNode, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import type { IconId } from "@/marks/icons";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { SheetCancel } from "@/ui/sheet/SheetCancel";
import { PhotoSection } from "./PhotoSection";
import { PinFormHeader } from "./PinFormHeader";
import { PinNotesField } from "./PinNotesField";
import { type PinSection, PinSectionTabs } from "./PinSectionTabs";

interface Props {
  title: string;
  /** Shown below the temporary switch while it is on. */
  temporaryCaption?: string;
  form: { notes: string; category: string | null; temporary: boolean };
  onChange: (part: { notes?: string; category?: IconId; temporary?: boolean }) => void;
  photo: string | null;
  onPhoto: (uri: string | null) => void;
  onViewPhoto?: (uri: string) => void;
  /** Content of the last section, if the pin has one. */
  map?: ReactNode;
  save: ReactNode;
  onCancel: () => void;
  /** Content of the first section. */
  children: ReactNode;
}

/** Frame of the new-pin and edit forms. One section is shown at a time. */
export function PinFormSections({
  title,
  temporaryCaption,
  form,
  onChange,
  photo,
  onPhoto,
  onViewPhoto,
  map,
  save,
  onCancel,
  children,
}: Props) {
  const [section, setSection] = useState<PinSection>("basic");
  // In landscape, tabs and buttons share a row: the save button would be outside the window.
  const isLow = isLowWindow(useWindowDimensions());
  return (
    <>
      <PinFormHeader
        title={title}
        temporary={form.temporary}
        onTemporaryChange={(temporary) => onChange({ temporary })}
        caption={temporaryCaption}
      />
      {section === "basic" && children}
      {section === "notes" && (
        <PinNotesField value={form.notes} onChangeText={(notes) => onChange({ notes })} />
      )}
      {section === "icon" && (
        <PhotoSection
          photo={photo}
          onPhoto={onPhoto}
          onView={onViewPhoto}
          category={form.category}
          onCategory={(category) => onChange({ category })}
          temporary={form.temporary}
        />
      )}
      {section === "map" && map}
      <View style={isLow ? styles.low : styles.below}>
        <View style={!isLow && styles.tabs}>
          <PinSectionTabs selectedId={section} onSelect={setSection} hasMap={map !== undefined} />
        </View>
        <View style={isLow && styles.save}>{save}</View>
        <SheetCancel onPress={onCancel} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  below: { marginTop: 20 },
  tabs: { marginBottom: 16 },
  low: { marginTop: 12, flexDirection: "row", alignItems: "center", gap: 20 },
  save: { flex: 1 },
});
