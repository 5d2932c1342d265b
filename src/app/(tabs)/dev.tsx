/*
 * Takes the `dev` tab's component from the shared `DEV_SCREENS` table.
 */
import { DEV_SCREENS } from "@/shell/screens";

export default DEV_SCREENS.dev;
