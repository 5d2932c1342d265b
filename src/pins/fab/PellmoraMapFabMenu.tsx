import { useT } from "@/i18n";
import type { GlyphName } from "@/ui/icons/FaIcon";
import { FabActionButton } from "@/ui/fab/FabActionButton";
import { type FabItem, PellmoraFabStack } from "@/ui/fab/PellmoraFabStack";

interface Props {
  onSearchPress: () => void;
  onBuildTrailPress: () => void;
  onMarkOnMapPress: () => void;
  side: "left" | "right";
  onOpenChange: (open: boolean) => void;
}

/** Menu of the map tab. */
export function PellmoraMapFabMenu({
  onSearchPress,
  onBuildTrailPress,
  onMarkOnMapPress,
  side,
  onOpenChange,
}: Props) {
  const t = useT();
  const item = (
    key: string,
    label: string,
    icon: GlyphName,
    onPress: () => void,
    spoken = label,
  ): FabItem => ({
    key,
    label,
    render: (closeThen, scale) => (
      <FabActionButton
        icon={icon}
        accessibilityLabel={spoken}
        scale={scale}
        onPress={closeThen(onPress)}
      />
    ),
  });
  return (
    <PellmoraFabStack
      items={[
        item(
          "search",
          t("home.search"),
          "magnifying-glass",
          onSearchPress,
          t("a11y.home.searchButton"),
        ),
        item("build-trail", t("pickLocation.buildTrail"), "route", onBuildTrailPress),
        item("mark-on-map", t("home.markOnMap"), "crosshairs", onMarkOnMapPress),
      ]}
      side={side}
      onOpenChange={onOpenChange}
    />
  );
}
