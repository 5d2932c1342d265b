/** An address that names nothing leads to where the user left the app. */
export { Index as default } from "@/shell/Index";
