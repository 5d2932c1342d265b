/** Unknown addresses open the last used tab. */
export { Index as default } from "@/shell/Index";
