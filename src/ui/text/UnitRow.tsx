import { View, type ViewProps } from "react-native";
import { IS_RTL } from "@/i18n/direction";
import { isRtlText } from "@/i18n/readingOrder";
import { LeftToRight, RightToLeft } from "./LeftToRight";

interface Props extends ViewProps {
  unit: string;
}

/** Row with a number and its unit, in the reading direction of the unit's script. */
export function UnitRow({ unit, ...props }: Props) {
  if (!IS_RTL) return <View {...props} />;
  return isRtlText(unit) ? <RightToLeft {...props} /> : <LeftToRight {...props} />;
}
