import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticNorthToggle } from "@/theme/haptics";
import { ExpandingPillToggle } from "@/ui/choice/ExpandingPillToggle";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

const LETTER = { fontFamily: Fonts.bold, fontSize: 18, lineHeight: 22 };

/** Switches the dial between true and magnetic north. */
export function NorthToggleButton() {
  const t = useT();
  const isTrue = useAppStore((state) => state.northMode === "true");
  function toggle() {
    const { setLockedBearing, setNorthMode } = useAppStore.getState();
    // A locked bearing is in degrees from the old north.
    setLockedBearing(null);
    setNorthMode(isTrue ? "magnetic" : "true");
    hapticNorthToggle();
    announce(t(isTrue ? "a11y.compass.magneticNorthAnnounce" : "a11y.compass.trueNorthAnnounce"));
  }
  return (
    <ExpandingPillToggle
      label={t(isTrue ? "compass.trueNorth" : "compass.magneticNorth")}
      labels={[t("compass.trueNorth"), t("compass.magneticNorth")]}
      renderIcon={(color) =>
        isTrue ? (
          <Text allowFontScaling={false} style={[LETTER, { color }]}>
            {t("cardinals.n")}
          </Text>
        ) : (
          <FaIcon name="magnet" size={16} color={color} solid />
        )
      }
      accessibilityLabel={t(
        isTrue ? "a11y.compass.trueNorthSelected" : "a11y.compass.magneticNorthSelected",
      )}
      onPress={toggle}
    />
  );
}
