/*
 * Draws an icon whose glyph is computed from the app store.
 */
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";

interface Props {
  color: string;
  /**
   * Runs as the store's selector, so the icon renders again only when the glyph name changes.
   */
  glyphOf: (state: StateFields) => GlyphName;
}

/** Row icon that depends on the state. */
export function StateIcon({ color, glyphOf }: Props) {
  return <FaIcon name={useAppStore(glyphOf)} size={20} color={color} solid />;
}
