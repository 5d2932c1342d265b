import { useT } from "@/i18n";
import { FabActionButton } from "./FabActionButton";
import { type FabItem, PellmoraFabStack } from "./PellmoraFabStack";

interface Props {
  onMarkPress: () => void;
  /** The position may not be read. */
  disabled: boolean;
  side: "left" | "right";
}

/** The actions of the home tab. */
export function PellmoraFabMenu({ onMarkPress, disabled, side }: Props) {
  const t = useT();
  const label = t("home.markMyLocation");
  const items: FabItem[] = [
    {
      key: "mark",
      label,
      render: (closeThen, scale) => (
        <FabActionButton
          icon="location-dot"
          accessibilityLabel={label}
          disabled={disabled}
          scale={scale}
          onPress={closeThen(onMarkPress)}
        />
      ),
    },
  ];
  return <PellmoraFabStack items={items} side={side} />;
}
