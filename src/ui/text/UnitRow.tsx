import { View, type ViewProps } from "react-native";
import { IS_RTL } from "@/i18n/direction";
import { readsFromRight } from "@/i18n/readingOrder";
import { LeftToRight, RightToLeft } from "./LeftToRight";

interface Props extends ViewProps {
  unit: string;
}

/** A number and its unit, one after the other as the script of the unit is read. */
export function UnitRow({ unit, ...props }: Props) {
  if (!IS_RTL) return <View {...props} />;
  return readsFromRight(unit) ? <RightToLeft {...props} /> : <LeftToRight {...props} />;
}
