import { type ReactNode, useState } from "react";
import { View } from "react-native";
import type { IconId } from "@/marks/icons";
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
  children,
}: Props) {
  const [section, setSection] = useState<PinSection>("basic");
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
      <View style={{ height: 20 }} />
      <PinSectionTabs selectedId={section} onSelect={setSection} hasMap={map !== undefined} />
    </>
  );
}
