import { lazyScreen } from "@/shell/lazyScreen";

export default lazyScreen(async () => ({
  default: (await import("@/pins/trash/TrashScreen")).TrashScreen,
}));
