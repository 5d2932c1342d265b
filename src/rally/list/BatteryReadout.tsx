import { getNumberLocale } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import type { Battery } from "./battery";

export const percent = (level: number) =>
  new Intl.NumberFormat(getNumberLocale(), { style: "percent" }).format(level / 100);

/** The battery level, appended to the line about a member's position. */
export function BatteryReadout({ battery, size }: { battery: Battery; size: number }) {
  const colors = useM3Colors();
  const { icon, level, isLow } = battery;
  return (
    <>
      {" · "}
      <FaIcon
        name={icon}
        size={size}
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
