/*
 * Renders the current north mode as an expanding pill, with a letter for true north and a magnet
 * for magnetic. It holds no mode of its own: a press calls the parent, then tells screen readers
 * which mode comes next.
 */
import type { NorthMode } from "@/geo/types";
import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { Fonts } from "@/theme/fonts";
import { ExpandingPillToggle } from "@/ui/choice/ExpandingPillToggle";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

const LETTER = { fontFamily: Fonts.bold, fontSize: 18, lineHeight: 22 };

interface Props {
  northMode: NorthMode;
  onPress: () => void;
}

/** Switches the dial between true and magnetic north. */
export function NorthToggleButton({ northMode, onPress }: Props) {
  const t = useT();
  const isTrue = northMode === "true";
  function press() {
    onPress();
    // isTrue still has its value from before the press, since this closure belongs to the old
    // render. The announcement therefore names the opposite mode, which is the one just chosen.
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
      onPress={press}
    />
  );
}
