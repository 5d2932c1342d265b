import { openInApp } from "@/platform/links";

/** The invitation to the community, in its own app where there is one. */
export function openCommunity(url: string): void {
  void openInApp(url.replace(/^https?:/, "discord:"), url);
}
