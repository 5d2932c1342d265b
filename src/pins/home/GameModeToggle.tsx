/*
 * Offers pins as the fixed first segment and adds trails and rally only if the caller asks for
 * them. The caller holds the chosen mode: a tap goes out through onChange and comes back as value.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { useRallyMemberCount } from "@/rally/members/useFollowedRally";
import { SegmentedControl } from "@/ui/choice/SegmentedControl";
import { useColumn } from "@/ui/layout/useColumn";
import type { HomeMode } from "./homeMode";

interface Props {
  value: HomeMode;
  onChange: (mode: HomeMode) => void;
  showTrails?: boolean;
  showRally?: boolean;
}

/** Switch between pins, trails and rally. */
export function GameModeToggle({ value, onChange, showTrails = false, showRally = false }: Props) {
  const t = useT();
  const column = useColumn();
  const memberCount = useRallyMemberCount();
  const rally = t("tabs.rally");
  // With fewer than 2 members this is false, and spreading false adds nothing, so the segment
  // keeps its plain label. With 3 members it adds the badge 3 and a spoken label made of the
  // rally's name and the count.
  const people = memberCount >= 2 && {
    badge: memberCount,
    a11yLabel: listed([rally, t("compassPins.rallyMemberCount", { count: memberCount })]),
  };
  return (
    <View style={[column, styles.toggle]}>
      <SegmentedControl
        iconOnly
        announceSelected
        value={value}
        onChange={onChange}
        segments={[
          { value: "navigate", icon: "location-dot", label: t("gameMode.modePins") },
          ...(showTrails
            ? [{ value: "trails", icon: "route", label: t("tabs.trails") } as const]
            : []),
          ...(showRally
            ? [{ value: "rally", icon: "users", label: rally, ...people } as const]
            : []),
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  toggle: { paddingHorizontal: 16, paddingTop: 4, paddingBottom: 8 },
});
