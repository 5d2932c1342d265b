/*
 * Chooses the icon and text for an account from its sign-in providers alone.
 */
import type { User } from "firebase/auth";
import type { TextKey } from "@/i18n";
import type { GlyphName } from "@/ui/icons/FaIcon";

interface AccountLook {
  icon: GlyphName;
  iconStyle: "solid" | "brands";
  text: TextKey;
}

/** How the screen speaks of the account to which the backup belongs. */
export function accountLook(user: Pick<User, "providerData"> | null): AccountLook {
  const providers = user?.providerData.map(({ providerId }) => providerId) ?? [];
  // No user or no apple.com gives Google, apple.com alone gives Apple, and both providers together
  // give the linked look.
  if (!providers.includes("apple.com")) {
    return { icon: "google", iconStyle: "brands", text: "cloudBackup.infoAccountGoogle" };
  }
  return providers.includes("google.com")
    ? { icon: "link", iconStyle: "solid", text: "cloudBackup.infoAccountLinked" }
    : { icon: "apple", iconStyle: "brands", text: "cloudBackup.infoAccountApple" };
}
