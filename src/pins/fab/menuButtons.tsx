/*
 * Wraps FabActionButton once per action, adding an icon and a translated accessibility label to
 * the caller's props. The props are spread first, so the icon and label set here win over any of
 * the same name.
 */
import { useT } from "@/i18n";
import { FabActionButton } from "@/ui/fab/FabActionButton";
import type { GlyphName } from "@/ui/icons/FaIcon";

interface ButtonProps {
  onPress: () => void;
  scale?: number;
}

/**
 * Weather and rally take plain ButtonProps, so passing disabled to them is a type error.
 */
interface DisableableProps extends ButtonProps {
  disabled?: boolean;
}

export function WeatherButton(props: ButtonProps) {
  // useT is a hook that returns the translator, which is called at once; the hook call must stay
  // at the top level of the component.
  const label = useT()("a11y.compass.weatherChip");
  return <FabActionButton {...props} icon="cloud-sun" accessibilityLabel={label} />;
}

export function GeocacheButton(props: DisableableProps) {
  const label = useT()("a11y.home.geocacheButton");
  return <FabActionButton {...props} icon="box-archive" accessibilityLabel={label} />;
}

export function RallyButton(props: ButtonProps) {
  const label = useT()("rally.startOrJoin");
  return <FabActionButton {...props} icon="users" accessibilityLabel={label} />;
}

export function MarkLocationButton(props: DisableableProps) {
  const label = useT()("home.markMyLocation");
  return <FabActionButton {...props} icon="location-dot" accessibilityLabel={label} />;
}

export function SearchButton(props: DisableableProps) {
  const label = useT()("a11y.home.searchButton");
  return <FabActionButton {...props} icon="magnifying-glass" accessibilityLabel={label} />;
}

export function BuildTrailButton(props: DisableableProps) {
  const label = useT()("pickLocation.buildTrail");
  return <FabActionButton {...props} icon="route" accessibilityLabel={label} />;
}

interface MarkOnMapProps extends DisableableProps {
  icon?: GlyphName;
}

/**
 * Taking icon out of the props lets the default apply when it is missing or undefined.
 */
export function MarkOnMapButton({ icon = "map-location-dot", ...props }: MarkOnMapProps) {
  const label = useT()("home.markOnMap");
  return <FabActionButton {...props} icon={icon} accessibilityLabel={label} />;
}
