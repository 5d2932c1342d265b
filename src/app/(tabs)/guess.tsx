import { TAB_SCREENS } from "@/shell/screens";

export default TAB_SCREENS.guess;
