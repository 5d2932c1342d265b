/*
 * Defers loading `CloudBackupScreen` by giving `lazyScreen` a function that imports it.
 */
import { lazyScreen } from "@/shell/lazyScreen";

export default lazyScreen(
  async () => (await import("@/backup/screen/CloudBackupScreen")).CloudBackupScreen,
);
