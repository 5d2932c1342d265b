/*
 * Renders a battery level as an icon and a percentage, made to sit inside a line of text. The
 * formatter is exported as well, so that a member's row can speak the same figure it shows.
 */
import { getNumberLocale } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { batteryIcon, isBatteryLow } from "./battery";

/**
 * The percent style of Intl multiplies by 100, hence the division: a level of 85 is passed as 0.85
 * and reads as 85 percent.
 */
export const percent = (level: number) =>
  new Intl.NumberFormat(getNumberLocale(), { style: "percent" }).format(level / 100);

interface Props {
  /** In percent. */
  level: number;
  charging: boolean;
  iconSize: number;
}

/** The battery level of a member's phone, appended to the line about their position. */
export function BatteryReadout({ level, charging, iconSize }: Props) {
  const colors = useM3Colors();
  // This one flag sets the icon color, the text color and the weight, so a warning never shows in
  // only one of them.
  const isLow = isBatteryLow(level, charging);
  return (
    <>
      {" · "}
      <FaIcon
        name={charging ? "bolt" : batteryIcon(level)}
        size={iconSize}
        color={isLow ? colors.error : colors.onSurfaceVariant}
        solid
      />{" "}
      <Text
        style={{
          fontFamily: isLow ? Fonts.semiBold : Fonts.medium,
          color: isLow ? colors.error : colors.onSurface,
        }}
      >
        {percent(level)}
      </Text>
    </>
  );
}
