export { TrashScreen as default } from "@/shell/lazyScreens";
