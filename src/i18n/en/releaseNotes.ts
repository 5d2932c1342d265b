/**
 * Release notes, from the newest version down to the oldest. Each body is an array joined into one
 * string, so only a line's position ties it to its icon: adding, removing or moving a line needs
 * the same change in that section's icons. Only " • " ends a title; the " · " in lines such as
 * "Languages" is plain punctuation. Keys don't follow one pattern: some headings contain "Archive"
 * and others don't, and version 1.1 pairs `whatsNewHeading` with `whatsNew11Body`. Look a key up
 * here instead of building it from a version number.
 */
export const releaseNotes = {
  whatsNew110Heading: "What's new in 1.10",
  // One line per icon of the section; the text before " • " is set in bold.
  whatsNew110Body: [
    "Map tab • See all your pins and your Rally on one map",
    "Directions • Walk, cycle, or drive there by road and path",
    "Favorites • Keep the pins you need most at the top of your list",
    "Elevation • See the climb, the descent, and the difficulty of every trail",
    "Grid references • Read and paste Ordnance Survey coordinates in Great Britain",
    "GPX import • Bring in waypoints, tracks, and routes from other apps",
  ].join("\n"),
  whatsNew19ArchiveHeading: "Version 1.9",
  whatsNew19Body: [
    "Weather • Conditions, wind, and the hours ahead · for you and for your pins",
    "Drawn trails • Tap out a trail on the map before you go",
    "Game Mode • Guess which way a place lies and collect trophies",
  ].join("\n"),
  whatsNew18ArchiveHeading: "Version 1.8",
  whatsNew18Body: [
    "Rally • Point the arrow at your friends · start one and share the code",
    "Mark on map • Drop a pin anywhere, even far away",
    "Groups • Organize your pins by color and name",
    "Units • Choose distance and elevation units separately",
  ].join("\n"),
  whatsNew17ArchiveHeading: "Version 1.7",
  whatsNew17Body: [
    "Map view • Switch from the arrow to a map while you navigate",
    "Compass pins • See your pins around the dial",
    "Nautical units • Distances in nautical miles and speeds in knots · turn them on in Settings › Units",
  ].join("\n"),
  whatsNew16ArchiveHeading: "Version 1.6",
  whatsNew16Body: [
    "Cloud Backups • Your pins and trails, safe when you change phones",
    "Filter • Find a pin by its name",
    "Discord • Join our community",
    "Languages • Pellmora follows your phone's language · choose another in Settings › Language",
  ].join("\n"),
  whatsNew15ArchiveHeading: "Version 1.5",
  // Older notes have no icons and no bold titles.
  whatsNew15Body: [
    "Record a trail and follow it back",
    "Correct a compass that a magnetic case throws off",
    "Deleted pins wait in the Trash, in case you change your mind",
  ].join("\n"),
  whatsNew14Heading: "Version 1.4",
  whatsNew14Body: [
    "See the sun and moon on the compass",
    "Night Mode, in red on black",
    "New themes to choose from",
  ].join("\n"),
  communityHeading: "Community",
  comingSoonHeading: "Coming soon",
  comingSoonBody: [
    "Watch app • Follow the arrow on your wrist",
    "Geocaches • Find them nearby and navigate straight to them",
  ].join("\n"),
  showPrevious: "Show previous releases",
  hidePrevious: "Hide previous releases",
  whatsNew13ArchiveHeading: "Version 1.3",
  whatsNew13ArchiveBody: [
    "Search for a place and save it as a pin",
    "Temporary pins that delete themselves after 24 hours",
    "Add notes to your pins",
  ].join("\n"),
  whatsNew12Heading: "Version 1.2",
  whatsNew12Body: [
    "Lock a bearing on the compass and stay on course",
    "Choose between true and magnetic north",
  ].join("\n"),
  whatsNewHeading: "Version 1.1",
  whatsNew11Body: ["Add a photo to any pin", "Copy and share coordinates"].join("\n"),
  continue: "Continue",
};
