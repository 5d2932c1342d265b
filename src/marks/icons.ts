/*
 * Holds the pin categories and answers questions about them. A category arrives as a plain string,
 * perhaps unknown or null; `resolveIconId` turns it into a key of `ICONS`, and `getIconDef` reads
 * the definition under that key, so neither has to report a failure. For choosing an icon,
 * `getVisibleIcons` filters the same table by group and leaves out the hidden entries. The types
 * of ids derive from the table, which makes it the one place to add a category.
 */
import type { M3Colors } from "@/theme/types";
import type { GlyphName } from "@/ui/icons/FaIcon";

/**
 * Ties icons to their groups: a misspelt group in either table doesn't compile. An id added here
 * needs its own entry in `ICON_GROUPS`, which the types don't demand.
 */
export type IconGroupId = "general" | "outdoor" | "vehicles" | "buildings" | "food";

/**
 * What `satisfies` checks the entries of `ICONS` against. The table keeps its narrower literal
 * types, while the functions below hand out this wider one.
 */
interface IconDef {
  /**
   * The glyph to draw, which can differ from the entry's key: `pin` and `map-pin` both draw
   * "map-pin". The map needs an image of this name.
   */
  faName: GlyphName;
  /** English name, for use without translations. */
  label: string;
  /**
   * Decides under which group `getVisibleIcons` returns the icon.
   */
  group: IconGroupId;
  /** Kept for old pins; the picker doesn't offer it. */
  hidden?: true;
}

/**
 * A group has a label and a glyph of its own, independent of the order of its icons: "outdoor"
 * shows "mountain-sun", although "signs-post" comes first in it.
 */
interface IconGroup {
  id: IconGroupId;
  /**
   * Can differ from the id: "outdoor" reads "Activities" and "buildings" reads "Places". The id is
   * what icons refer to, so a new wording leaves them as they are.
   */
  label: string;
  faName: GlyphName;
}

/**
 * The test of the visible icons lists its numbers in this order.
 */
export const ICON_GROUPS: readonly IconGroup[] = [
  { id: "general", label: "General", faName: "location-dot" },
  { id: "outdoor", label: "Activities", faName: "mountain-sun" },
  { id: "vehicles", label: "Vehicles", faName: "car-side" },
  { id: "buildings", label: "Places", faName: "house" },
  { id: "food", label: "Food", faName: "utensils" },
];

/**
 * Spread into the entries that the picker leaves out. Without `as const`, the value would widen to
 * boolean and no longer fit `hidden?: true`.
 */
const hidden = { hidden: true } as const;

/** All pin categories, in the picker's order. */
export const ICONS = {
  "location-dot": { faName: "location-dot", label: "Location", group: "general" },
  star: { faName: "star", label: "Star", group: "general" },
  flag: { faName: "flag", label: "Flag", group: "general" },
  thumbtack: { faName: "thumbtack", label: "Thumbtack", group: "general" },
  heart: { faName: "heart", label: "Heart", group: "general" },
  bookmark: { faName: "bookmark", label: "Bookmark", group: "general", ...hidden },
  "map-pin": { faName: "map-pin", label: "Pin", group: "general", ...hidden },
  pin: { faName: "map-pin", label: "Pin", group: "general", ...hidden },
  shield: { faName: "shield", label: "Shield", group: "general", ...hidden },
  ghost: { faName: "ghost", label: "Ghost", group: "general" },
  poo: { faName: "poo", label: "Poo", group: "general" },
  clover: { faName: "clover", label: "Clover", group: "general" },
  "chess-rook": { faName: "chess-rook", label: "Rook", group: "general" },
  "skull-crossbones": { faName: "skull-crossbones", label: "Hazard", group: "general" },
  "triangle-exclamation": { faName: "triangle-exclamation", label: "Warning", group: "general" },
  "briefcase-medical": { faName: "briefcase-medical", label: "First Aid", group: "general" },
  phone: { faName: "phone", label: "Phone", group: "general", ...hidden },
  "walkie-talkie": {
    faName: "walkie-talkie",
    label: "Walkie Talkie",
    group: "general",
    ...hidden,
  },

  "signs-post": { faName: "signs-post", label: "Signpost", group: "outdoor" },
  tent: { faName: "tent", label: "Tent", group: "outdoor" },
  campground: { faName: "campground", label: "Campground", group: "outdoor" },
  "tower-observation": { faName: "tower-observation", label: "Lookout", group: "outdoor" },
  fire: { faName: "fire", label: "Campfire", group: "outdoor" },
  water: { faName: "water", label: "Water", group: "outdoor" },
  "fish-fins": { faName: "fish-fins", label: "Fishing", group: "outdoor" },
  "feather-pointed": { faName: "feather-pointed", label: "Feather", group: "outdoor" },
  paw: { faName: "paw", label: "Pet", group: "outdoor" },
  "mountain-sun": { faName: "mountain-sun", label: "Mountain", group: "outdoor" },
  tree: { faName: "tree", label: "Forest", group: "outdoor" },
  "umbrella-beach": { faName: "umbrella-beach", label: "Beach", group: "outdoor" },
  "person-hiking": { faName: "person-hiking", label: "Hiker", group: "outdoor" },
  route: { faName: "route", label: "Trail", group: "outdoor", ...hidden },
  "person-running": { faName: "person-running", label: "Running", group: "outdoor" },
  "person-swimming": { faName: "person-swimming", label: "Swimming", group: "outdoor" },
  "person-biking": { faName: "person-biking", label: "Cycling", group: "outdoor" },
  "person-skiing": { faName: "person-skiing", label: "Skiing", group: "outdoor" },
  binoculars: { faName: "binoculars", label: "Viewpoint", group: "outdoor" },
  camera: { faName: "camera", label: "Photo Spot", group: "outdoor" },
  dumbbell: { faName: "dumbbell", label: "Gym", group: "outdoor", ...hidden },
  "golf-ball-tee": { faName: "golf-ball-tee", label: "Golf", group: "outdoor", ...hidden },
  basketball: { faName: "basketball", label: "Basketball", group: "outdoor", ...hidden },
  restroom: { faName: "restroom", label: "Restroom", group: "outdoor" },

  "car-side": { faName: "car-side", label: "Car", group: "vehicles" },
  truck: { faName: "truck", label: "Truck", group: "vehicles" },
  "van-shuttle": { faName: "van-shuttle", label: "Car", group: "vehicles" },
  "truck-pickup": { faName: "truck-pickup", label: "Car", group: "vehicles" },
  motorcycle: { faName: "motorcycle", label: "Motorcycle", group: "vehicles" },
  bicycle: { faName: "bicycle", label: "Bicycle", group: "vehicles" },
  sailboat: { faName: "sailboat", label: "Boat", group: "vehicles" },
  caravan: { faName: "caravan", label: "Caravan", group: "vehicles" },
  car: { faName: "car", label: "Car", group: "vehicles" },
  ferry: { faName: "ferry", label: "Ferry", group: "vehicles" },
  train: { faName: "train", label: "Train", group: "vehicles" },
  bus: { faName: "bus", label: "Bus Stop", group: "vehicles" },
  "square-parking": { faName: "square-parking", label: "Parking", group: "vehicles" },
  "gas-pump": { faName: "gas-pump", label: "Gas", group: "vehicles" },
  "charging-station": { faName: "charging-station", label: "EV Charge", group: "vehicles" },
  plane: { faName: "plane", label: "Airport", group: "vehicles" },
  helicopter: { faName: "helicopter", label: "Helicopter", group: "vehicles" },

  house: { faName: "house", label: "House", group: "buildings" },
  building: { faName: "building", label: "Building", group: "buildings" },
  hotel: { faName: "hotel", label: "Hotel", group: "buildings" },
  hospital: { faName: "hospital", label: "Hospital", group: "buildings" },
  church: { faName: "church", label: "Church", group: "buildings" },
  kaaba: { faName: "kaaba", label: "Kaaba", group: "buildings" },
  "graduation-cap": {
    faName: "graduation-cap",
    label: "Graduation",
    group: "buildings",
    ...hidden,
  },
  school: { faName: "school", label: "School", group: "buildings" },
  store: { faName: "store", label: "Store", group: "buildings" },
  warehouse: { faName: "warehouse", label: "Warehouse", group: "buildings" },
  landmark: { faName: "landmark", label: "Landmark", group: "buildings" },
  wifi: { faName: "wifi", label: "WiFi", group: "buildings" },
  "bag-shopping": { faName: "bag-shopping", label: "Shopping", group: "buildings" },

  utensils: { faName: "utensils", label: "Restaurant", group: "food" },
  "mug-hot": { faName: "mug-hot", label: "Coffee", group: "food" },
  "beer-mug-empty": { faName: "beer-mug-empty", label: "Bar", group: "food" },
  "wine-glass": { faName: "wine-glass", label: "Wine", group: "food" },
  "wine-bottle": { faName: "wine-bottle", label: "Winery", group: "food" },
  "martini-glass-citrus": { faName: "martini-glass-citrus", label: "Cocktail", group: "food" },
  burger: { faName: "burger", label: "Burger", group: "food" },
  "pizza-slice": { faName: "pizza-slice", label: "Pizza", group: "food" },
  "bread-slice": { faName: "bread-slice", label: "Bakery", group: "food" },
  "ice-cream": { faName: "ice-cream", label: "Ice Cream", group: "food" },
  "bowl-food": { faName: "bowl-food", label: "Bowl", group: "food" },
  "apple-whole": { faName: "apple-whole", label: "Grocery", group: "food" },
  "glass-water": { faName: "glass-water", label: "Water", group: "food" },
} as const satisfies Record<string, IconDef>;

/**
 * A union of the literal keys. It stays one because the table uses `satisfies`; annotated as a
 * Record of strings, it would make this plain `string`.
 */
export type IconId = keyof typeof ICONS;

/**
 * Not the same as the fallback for unknown categories: this one is offered in the picker, whereas
 * "map-pin" is hidden.
 */
export const DEFAULT_ICON: IconId = "location-dot";

/**
 * Narrows a string to a key of the table, so that the callers can index `ICONS` without a cast. It
 * accepts hidden icons as well.
 */
function isIconId(id: string): id is IconId {
  // `in` would also find inherited names such as "constructor", for which there is no definition.
  return Object.hasOwn(ICONS, id);
}

/** Definition of a category; that of the plain pin for an unknown one. */
export function getIconDef(category: string | null | undefined): IconDef {
  // The id is resolved first, so the look-up finds an entry whatever comes in: null gives the
  // definition of "map-pin", "tent" that of the tent.
  return ICONS[resolveIconId(category)];
}

/** The category, or the plain pin's for an unknown one. */
export function resolveIconId(category: string | null | undefined): IconId {
  // The first check covers null, undefined and the empty string. A hidden category counts as
  // known, so an old pin with "route" keeps its trail icon instead of falling back to the plain
  // pin.
  return category && isIconId(category) ? category : "map-pin";
}

/**
 * The icons of a group with their ids, in the order of the table. Any string is accepted; one that
 * names no group gives an empty list.
 */
export function getVisibleIcons(group: string): [IconId, IconDef][] {
  // `Object.entries` types the keys as plain strings. The cast brings back the ids, and lets
  // `hidden` be read on entries that don't have it.
  return (Object.entries(ICONS) as [IconId, IconDef][]).filter(
    ([, icon]) => icon.group === group && !icon.hidden,
  );
}

/** Tile colours, the same for all categories. */
export function getIconColors(_category: string, palette: M3Colors): { bg: string; fg: string } {
  // Both come from the palette, so tiles change with the theme; the category is left unread.
  return { bg: palette.surfaceContainerHighest, fg: palette.onSurfaceVariant };
}
