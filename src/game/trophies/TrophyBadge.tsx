import { StyleSheet, View } from "react-native";
import type { TrophyId } from "@/rules/trophies";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";

export const TROPHY_ICON: Record<TrophyId, GlyphName> = {
  firstPin: "location-dot",
  firstLandmark: "landmark",
  firstCountry: "earth-americas",
  streak7: "fire",
  bullseye: "bullseye",
  fiveCountries: "medal",
  precision: "crosshairs",
  streak3: "fire",
  continentNorthAmerica: "earth-americas",
  continentSouthAmerica: "earth-americas",
  continentEurope: "earth-europe",
  continentAfrica: "earth-africa",
  continentAsia: "earth-asia",
  continentOceania: "earth-oceania",
  regionCentralAmerica: "earth-americas",
  globeTrotter: "globe",
  sweepNorthAmerica: "check-double",
  sweepSouthAmerica: "check-double",
  sweepEurope: "check-double",
  sweepAfrica: "check-double",
  sweepAsia: "check-double",
  sweepOceania: "check-double",
  allCountries: "flag-checkered",
};

interface Props {
  id: TrophyId;
  size: number;
  isEarned: boolean;
}

export function TrophyBadge({ id, size, isEarned }: Props) {
  const colors = useM3Colors();
  return (
    <View
      aria-hidden
      style={[
        styles.badge,
        {
          width: size,
          height: size,
          borderRadius: size / 2,
          backgroundColor: isEarned ? colors.primaryContainer : colors.surfaceContainerHigh,
        },
      ]}
    >
      <FaIcon
        name={TROPHY_ICON[id]}
        size={20}
        color={isEarned ? colors.onPrimaryContainer : colors.onSurfaceVariant}
        solid
      />
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { alignItems: "center", justifyContent: "center" },
});
