/*
 * Renders one release as a heading and a list of notes. Section translates the body, has notesOf
 * split it into lines, and picks a layout for each: IconNote if the line has an icon, otherwise
 * BulletNote. IconNote and SectionHeading are exported because the community card of the release
 * notes screen uses them too.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { type Note, type NoteIcon, notesOf, type Release } from "./notes";
import { WatchIcon } from "./WatchIcon";

/**
 * An icon note without a title shows its text in the title's place and no description: "Map •
 * Here" gives the title "Map" above "Here", while "Plain" gives just the title "Plain". The text
 * is also the key, so two lines of a release must not have the same text.
 */
export function Section({ release }: { release: Release }) {
  const t = useT();
  return (
    <View style={styles.section}>
      <SectionHeading text={t(release.heading)} />
      {notesOf(t(release.body), release.icons).map((note) =>
        note.icon ? (
          <IconNote
            key={note.text}
            icon={note.icon}
            title={note.title ?? note.text}
            description={note.title && note.text}
          />
        ) : (
          <BulletNote key={note.text} note={note} />
        ),
      )}
    </View>
  );
}

export function SectionHeading({ text }: { text: string }) {
  const colors = useM3Colors();
  return (
    <Text role="heading" style={[styles.heading, { color: colors.onSurface }]}>
      {text}
    </Text>
  );
}

interface IconNoteProps {
  icon: NoteIcon;
  iconColor?: string;
  title: string;
  description?: string;
  trailing?: ReactNode;
}

/**
 * "watch" is drawn by its own component, since it is no glyph of the icon font. "discord" needs
 * the brand flag, as it belongs to the font's brand icons.
 */
export function IconNote({ icon, iconColor, title, description, trailing }: IconNoteProps) {
  const colors = useM3Colors();
  const color = iconColor ?? colors.onSurface;
  return (
    <View style={styles.note}>
      <View style={styles.icon}>
        {icon === "watch" ? (
          <WatchIcon size={27} color={color} />
        ) : (
          <FaIcon name={icon} size={22} color={color} solid brand={icon === "discord"} />
        )}
      </View>
      <View style={styles.texts}>
        <Text style={[styles.title, { color: colors.onSurface }]}>{title}</Text>
        {description ? (
          <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>{description}</Text>
        ) : null}
      </View>
      {trailing}
    </View>
  );
}

/**
 * A title appears here only for a line beyond the end of the icon list; releases without icons
 * keep their lines whole. The bullet is hidden from screen readers, which would otherwise read it
 * out as text.
 */
function BulletNote({ note }: { note: Note }) {
  const colors = useM3Colors();
  const text = [styles.text, { color: colors.onSurfaceVariant }];
  return (
    <View style={styles.bullet}>
      <Text aria-hidden style={text}>
        •
      </Text>
      <Text style={[text, styles.texts]}>
        {note.title && (
          <Text style={[styles.lead, { color: colors.onSurface }]}>{note.title} • </Text>
        )}
        {note.text}
      </Text>
    </View>
  );
}

/**
 * The fixed icon width keeps the titles aligned, although the icons differ in width.
 */
const styles = StyleSheet.create({
  section: { gap: 14 },
  heading: { marginBottom: 2, fontFamily: Fonts.semiBold, fontSize: 24, lineHeight: 32 },
  note: { flexDirection: "row", alignItems: "center", gap: 16 },
  icon: { width: 32, alignItems: "center" },
  texts: { flex: 1 },
  title: { fontFamily: Fonts.bold, fontSize: 16, lineHeight: 22 },
  text: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  bullet: { flexDirection: "row", gap: 8 },
  lead: { fontFamily: Fonts.bold },
});
