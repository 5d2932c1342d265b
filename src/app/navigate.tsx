export { NavigateScreen as default } from "@/shell/lazyScreens";
