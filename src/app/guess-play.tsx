import { SCREENS } from "@/shell/screens";

export default SCREENS["guess-play"];
