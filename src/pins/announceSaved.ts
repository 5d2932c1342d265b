import { i18n } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { whenStored } from "@/store/saving/whenStored";

/** Announced after the write has succeeded: storage may be full. */
export async function announceSaved(name: string): Promise<void> {
  await whenStored();
  announce(i18n.t("a11y.pin.savedAnnounce", { name }));
}
