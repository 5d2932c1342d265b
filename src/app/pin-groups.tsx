export { PinGroupsScreen as default } from "@/shell/lazyScreens";
