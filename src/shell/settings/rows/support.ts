/*
 * Builds the group for help, feedback and sharing. Rows that depend on an address from the build
 * go through `withAddress`, which gives a list of one row or none to spread into the group. This
 * happens once at load, while the press handlers do their work later, at the moment of the press.
 */
import { i18n } from "@/i18n";
import { COMMUNITY_URL, STORE_URL, SUPPORT_EMAIL } from "@/platform/buildSettings";
import { openLink } from "@/platform/links";
import { hasShareSheet, shareText } from "@/platform/share";
import { openDiscord, openStoreReviewPage } from "@/shell/settings/outsideLinks";
import { openMagnetNotice } from "@/shell/settings/SettingsOverlays";
import type { SettingRow, SettingsGroup } from "@/ui/settings/settingRows";

/** Leaves out a row whose address isn't set in the build. */
function withAddress(address: string | null, row: (address: string) => SettingRow): SettingRow[] {
  // `row` is called only with an address that isn't null, so the callbacks can use it as a plain
  // string. The empty list adds nothing when it is spread.
  return address === null ? [] : [row(address)];
}

/**
 * `STORE_URL` decides on two rows, rating and sharing. With it and `COMMUNITY_URL` null and
 * `SUPPORT_EMAIL` set, three of the six rows remain: release notes, contact and magnets.
 */
export const SUPPORT: SettingsGroup = {
  sectionKey: "support",
  label: "settings.support",
  icon: "life-ring",
  keywords: "help contact feedback discord",
  rows: [
    ...withAddress(STORE_URL, () => ({
      label: "settings.rateApp",
      subtitle: "settings.rateAppSubtitle",
      icon: "star",
      iconStyle: "solid",
      external: true,
      // The store address only decides whether the row exists; the handler doesn't receive it.
      onPress: () => void openStoreReviewPage(),
    })),
    ...withAddress(STORE_URL, (url) => ({
      label: "settings.shareApp",
      subtitle: "settings.shareAppSubtitle",
      icon: "share-nodes",
      isShown: hasShareSheet,
      iconStyle: "solid",
      // A press handler gets no `t`, so the text comes from the shared `i18n` object. It is read
      // at press time and so follows the language in use then. An empty line separates the message
      // from the address.
      onPress: () => void shareText(`${i18n.t("settings.shareAppMessage")}\n\n${url}`),
    })),
    {
      label: "settings.releaseNotes",
      subtitle: "settings.releaseNotesSubtitle",
      icon: "newspaper",
      iconStyle: "solid",
      opens: "/release-notes",
    },
    ...withAddress(SUPPORT_EMAIL, (address) => ({
      label: "settings.contactSupport",
      subtitle: "settings.contactSupportSubtitle",
      icon: "envelope",
      iconStyle: "solid",
      external: true,
      onPress: () => void openLink(`mailto:${address}?subject=Pellmora`),
    })),
    ...withAddress(COMMUNITY_URL, () => ({
      label: "settings.joinDiscord",
      subtitle: "settings.joinDiscordSubtitle",
      icon: "discord",
      iconStyle: "brands",
      external: true,
      onPress: () => void openDiscord(),
    })),
    {
      label: "settings.compassMagnets",
      subtitle: "settings.compassMagnetsSubtitle",
      icon: "magnet",
      iconStyle: "solid",
      onPress: openMagnetNotice,
    },
  ],
};
