import type { TextKey, Translate } from "@/i18n";
import { getColorScheme } from "@/platform/colorScheme";
import type { StateFields } from "@/store/fields";
import { activePalette } from "@/theme/composePalette";
import { PALETTE_SOURCE } from "@/theme/useComposedTheme";
import type { GlyphName } from "@/ui/icons/FaIcon";

export type LookChoices<Value extends string> = Readonly<
  Record<Value, { label: TextKey; icon: GlyphName }>
>;

export const MAP_STYLES: LookChoices<StateFields["mapStylePreference"]> = {
  auto: { label: "settings.mapStyleAuto", icon: "circle-half-stroke" },
  dark: { label: "settings.mapStyleDark", icon: "moon" },
  light: { label: "settings.mapStyleLight", icon: "sun" },
};

export const BASEMAPS: LookChoices<StateFields["mapBasemap"]> = {
  standard: { label: "settings.mapBasemapStandard", icon: "map" },
  terrain: { label: "settings.mapBasemapTerrain", icon: "mountain" },
};

/** Also what "auto" comes to just now. */
export function mapStyleText(state: StateFields, t: Translate): string {
  const { mapStylePreference: preference } = state;
  if (preference !== "auto") return t(MAP_STYLES[preference].label);
  const { dark } = activePalette({ ...state, systemScheme: getColorScheme() }, PALETTE_SOURCE);
  return t("settings.mapStyleAutoResolved", {
    scheme: t(MAP_STYLES[dark ? "dark" : "light"].label),
  });
}
