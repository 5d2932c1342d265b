import { FaIcon } from "@/ui/icons/FaIcon";
import { NAV_ARROW_SIZE } from "./arrowFit";

interface Props {
  size?: number;
  color: string;
}

/** Points up; its owner turns it. */
export function NavArrow({ size = NAV_ARROW_SIZE, color }: Props) {
  return <FaIcon name="arrow-up-long" size={size} color={color} solid />;
}
