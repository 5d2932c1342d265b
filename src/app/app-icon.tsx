import { SCREENS } from "@/shell/screens";

export default SCREENS["app-icon"];
