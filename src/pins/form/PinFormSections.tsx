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
  /** Under the switch that makes the pin temporary. */
  temporaryCaption?: string;
  form: { notes: string; category: string | null; temporary: boolean };
  onChange: (part: { notes?: string; category?: IconId; temporary?: boolean }) => void;
  photo: string | null;
  onPhoto: (uri: string | null) => void;
  onViewPhoto?: (uri: string) => void;
  /** The last section, for a pin that has one. */
  map?: ReactNode;
  save: ReactNode;
  onCancel: () => void;
  /** The first section: what else there is to say about the pin. */
  children: ReactNode;
}

/** What the forms of a new and of a saved pin have in common; one section is shown at a time. */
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
  // On a phone held sideways the way to save would begin below the edge.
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
