import { type ReactNode, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import type { IconId } from "@/marks/icons";
import type { PhotoOutcome } from "@/platform/camera/types";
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
  /** Takes the photo; `takePhoto` by default. */
  openCamera?: () => Promise<PhotoOutcome>;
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
  openCamera,
  onViewPhoto,
  map,
  save,
  onCancel,
  children,
}: Props) {
  const [section, setSection] = useState<PinSection>("basic");
  // In landscape, tabs and buttons stand beside the section: below it they would be out of sight.
  const isLow = isLowWindow(useWindowDimensions());
  return (
    <>
      <PinFormHeader
        title={title}
        temporary={form.temporary}
        onTemporaryChange={(temporary) => onChange({ temporary })}
        caption={temporaryCaption}
      />
      <View style={isLow && styles.columns}>
        <View style={isLow && styles.section}>
          {section === "basic" && children}
          {section === "notes" && (
            <PinNotesField value={form.notes} onChangeText={(notes) => onChange({ notes })} />
          )}
          {section === "icon" && (
            <PhotoSection
              photo={photo}
              onPhoto={onPhoto}
              openCamera={openCamera}
              onView={onViewPhoto}
              category={form.category}
              onCategory={(category) => onChange({ category })}
              temporary={form.temporary}
            />
          )}
          {section === "map" && map}
        </View>
        <View style={isLow ? styles.beside : styles.below}>
          <View style={styles.tabs}>
            <PinSectionTabs selectedId={section} onSelect={setSection} hasMap={map !== undefined} />
          </View>
          {save}
          <SheetCancel onPress={onCancel} />
        </View>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: "row", gap: 20 },
  section: { flex: 1 },
  below: { marginTop: 20 },
  // As wide as four tabs.
  beside: { width: 232 },
  tabs: { marginBottom: 16 },
});
