/*
 * Lists the releases with the text keys of their notes, and splits a translated body into single
 * notes. Icons are matched to lines by position, so a translation must keep the number and order
 * of the lines. Releases without icons become plain bullets.
 */
import type { TextKey } from "@/i18n";
import type { GlyphName } from "@/ui/icons/FaIcon";

/**
 * "watch" stands apart from the font's glyphs and has to be handled separately when drawn.
 */
export type NoteIcon = GlyphName | "watch";

export interface Release {
  heading: TextKey;
  /** One note per line. */
  body: TextKey;
  /** One icon per line; the text before " • " is then the title of the line. */
  icons?: readonly NoteIcon[];
}

export const CURRENT_RELEASE: Release = {
  heading: "releaseNotes.whatsNew110Heading",
  body: "releaseNotes.whatsNew110Body",
  icons: [
    "map-location-dot",
    "diamond-turn-right",
    "heart",
    "mountain",
    "table-cells",
    "file-import",
  ],
};

export const COMING_SOON: Release = {
  heading: "releaseNotes.comingSoonHeading",
  body: "releaseNotes.comingSoonBody",
  icons: ["watch", "box-archive"],
};

export const PREVIOUS_RELEASES: readonly Release[] = [
  {
    heading: "releaseNotes.whatsNew19ArchiveHeading",
    body: "releaseNotes.whatsNew19Body",
    icons: ["cloud-sun", "route", "bullseye"],
  },
  {
    heading: "releaseNotes.whatsNew18ArchiveHeading",
    body: "releaseNotes.whatsNew18Body",
    icons: ["users", "map-location-dot", "layer-group", "ruler"],
  },
  {
    heading: "releaseNotes.whatsNew17ArchiveHeading",
    body: "releaseNotes.whatsNew17Body",
    icons: ["map-location-dot", "location-dot", "anchor"],
  },
  {
    heading: "releaseNotes.whatsNew16ArchiveHeading",
    body: "releaseNotes.whatsNew16Body",
    icons: ["cloud-arrow-up", "filter", "discord", "language"],
  },
  { heading: "releaseNotes.whatsNew15ArchiveHeading", body: "releaseNotes.whatsNew15Body" },
  { heading: "releaseNotes.whatsNew14Heading", body: "releaseNotes.whatsNew14Body" },
  {
    heading: "releaseNotes.whatsNew13ArchiveHeading",
    body: "releaseNotes.whatsNew13ArchiveBody",
  },
  { heading: "releaseNotes.whatsNew12Heading", body: "releaseNotes.whatsNew12Body" },
  { heading: "releaseNotes.whatsNewHeading", body: "releaseNotes.whatsNew11Body" },
];

/**
 * The spaces are part of the separator, so a bullet without them doesn't split a line.
 */
const SEPARATOR = " • ";

export interface Note {
  icon?: NoteIcon;
  title?: string;
  text: string;
}

/** Splits the body of a release into its notes; only bodies with icons have titles. */
export function notesOf(body: string, icons?: readonly NoteIcon[]): Note[] {
  return body.split("\n").map((line, index) => {
    // Only the first separator splits, so later ones stay in the text. For "Map • Here" it is
    // found at 3: the title is "Map", and the text starts at 3 + 3 = 6. Without icons, -1 keeps
    // the whole line.
    const at = icons ? line.indexOf(SEPARATOR) : -1;
    return {
      icon: icons?.[index],
      ...(at < 0
        ? { text: line }
        : { title: line.slice(0, at), text: line.slice(at + SEPARATOR.length) }),
    };
  });
}
