/*
 * Puts an explanation above the slider for the pin range; the slider gets no props, so this screen
 * neither holds the range nor passes it on.
 */
import { useT } from "@/i18n";
import { CompassPinRangeSlider } from "@/pins/filter/CompassPinRangeSlider";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Paragraph } from "./ChoiceScreen";

export function CompassPinsScreen() {
  const t = useT();
  return (
    <ScrollingSubScreen
      title={t("settings.pinsDisplayRange")}
      style={{ paddingHorizontal: SETTINGS_GUTTER, paddingTop: 4, gap: 24 }}
    >
      <Paragraph text={t("settings.pinsDisplayRangeSubtitle")} />
      <CompassPinRangeSlider />
    </ScrollingSubScreen>
  );
}
