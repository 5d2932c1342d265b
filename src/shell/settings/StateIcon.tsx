import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";

interface Props {
  color: string;
  glyphOf: (state: StateFields) => GlyphName;
}

/** A row's icon that shows what is chosen. */
export function StateIcon({ color, glyphOf }: Props) {
  return <FaIcon name={useAppStore(glyphOf)} size={20} color={color} solid />;
}
