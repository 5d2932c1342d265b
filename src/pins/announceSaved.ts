import { i18n } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { whenStored } from "@/store/whenStored";

/** Said once it is true: a device that is full holds the pin later, or never. */
export async function announceSaved(name: string): Promise<void> {
  await whenStored();
  announce(i18n.t("a11y.pin.savedAnnounce", { name }));
}
