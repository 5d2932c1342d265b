import type { StateFields } from "@/store/fields";
import { parseHex, toHex, withContrast } from "@/theme/colorMath";

/** "night" is the dark scheme in shades of red, for the app's night mode. */
export type MapScheme = "light" | "dark" | "night";
export type MapBasemap = StateFields["mapBasemap"];

const LIGHT = {
  background: "#E9E9E7",
  water: "rgb(182,221,244)",
  park: "#b6e5c6",
  building: "#DBDBD8",
  road: "rgb(164, 170, 176)",
  roadCasing: "rgb(141, 147, 152)",
  roadHighway: "rgb(124, 130, 136)",
  roadHighwayCasing: "rgb(104, 110, 115)",
  roadMinor: "#d0d0d0",
  path: "rgb(124, 130, 136)",
  boundary: "#B6B6B3",
  label: "rgb(79, 79, 79)",
  roadLabel: "rgb(46, 46, 46)",
  labelHalo: "#eaeaea",
  shield: "#FFFFFF",
  shieldText: "rgb(64, 64, 64)",
  shieldOutline: "rgb(141, 147, 152)",
  hillshadeShadow: "#8E8E8B",
  hillshadeHighlight: "#FCFCFA",
  hillshadeAccent: "#A8A8A5",
};

/** Map colours by role. */
export type MapPalette = Record<keyof typeof LIGHT, string>;

const DARK: MapPalette = {
  background: "rgb(37,37,37)",
  water: "#3a5670",
  park: "rgb(44, 63, 55)",
  building: "rgb(76, 76, 76)",
  road: "rgb(96, 96, 96)",
  roadCasing: "rgb(28, 28, 28)",
  roadHighway: "rgb(148, 148, 148)",
  roadHighwayCasing: "rgb(28, 28, 28)",
  roadMinor: "rgb(76,76,76)",
  path: "rgb(118, 118, 118)",
  boundary: "#3A3A39",
  label: "#f6f6f6",
  roadLabel: "#ffffff",
  labelHalo: "#000000",
  shield: "rgb(214, 214, 214)",
  shieldText: "rgb(37, 37, 37)",
  shieldOutline: "rgb(28, 28, 28)",
  hillshadeShadow: "#000000",
  hillshadeHighlight: "#4E4E4C",
  hillshadeAccent: "#2A2A29",
};

/** Colours that differ on the terrain basemap, so that the relief shows. */
const TERRAIN: Record<"light" | "dark", Partial<MapPalette>> = {
  light: {
    background: "#D6D6D2",
    water: "#C4C4C0",
    roadCasing: "#B6B6B3",
    path: "#6E6E6B",
    hillshadeShadow: "#5A5A57",
    hillshadeHighlight: "#FFFFFF",
    hillshadeAccent: "#7C7C79",
  },
  dark: {
    background: "#4b4b4b",
    water: "#141413",
    road: "#909089",
    roadCasing: "#4A4A47",
    roadHighway: "#BDBDB6",
    roadHighwayCasing: "#4A4A47",
    roadMinor: "#666663",
    path: "#9A9A94",
    shieldOutline: "#4A4A47",
    hillshadeShadow: "#000000",
    hillshadeHighlight: "#84847F",
    hillshadeAccent: "#454542",
  },
};

export function mapPalette(scheme: MapScheme, basemap: MapBasemap = "standard"): MapPalette {
  if (scheme === "night") {
    const night = inShadesOfRed(mapPalette("dark", basemap));
    const visible = (color: string) => withContrast(color, night.background, STREET_CONTRAST);
    return { ...night, road: visible(night.road), roadMinor: visible(night.roadMinor) };
  }
  const standard = scheme === "dark" ? DARK : LIGHT;
  return basemap === "terrain" ? { ...standard, ...TERRAIN[scheme] } : standard;
}

/** The brightest red, in place of white: the text colour of the night theme. */
const NIGHT_WHITE = [220, 38, 38] as const;

/** With more contrast, a route along a street would be hard to see. */
const STREET_CONTRAST = 1.5;

function inShadesOfRed(palette: MapPalette): MapPalette {
  const red = Object.entries(palette).map(([role, color]) => {
    const [r, g, b] = parseHex(color)!;
    const brightness = (0.299 * r + 0.587 * g + 0.114 * b) / 255;
    const [red, green, blue] = NIGHT_WHITE;
    return [role, toHex([red * brightness, green * brightness, blue * brightness])];
  });
  return Object.fromEntries(red) as MapPalette;
}

/** Text and icon colours over a map whose scheme differs from the app theme. */
export const MAP_HUD_INK = {
  light: { primary: DARK.background, secondary: LIGHT.label },
  dark: { primary: LIGHT.background, secondary: DARK.label },
};
