/*
 * Describes the permissions group, in which each row is drawn by its own `Live` component. The
 * data here holds only what stays fixed: the label, the search terms and the condition for showing
 * the row.
 */
import { HAS_APP_SETTINGS } from "@/platform/links";
import {
  ActivityPermissionRow,
  CameraPermissionRow,
  LocationPermissionRow,
  NotificationPermissionRow,
} from "@/shell/settings/permissions/PermissionRows";
import type { SettingsGroup } from "@/ui/settings/settingRows";

/**
 * The rows carry no `field` or `opens`, so their state and their press handling have to come from
 * the `Live` components. `isShown` on the notification row reads a platform constant, so its
 * answer doesn't change while the app runs.
 */
export const PERMISSIONS: SettingsGroup = {
  sectionKey: "permissions",
  label: "settings.permissions",
  icon: "shield-halved",
  keywords: "permissions access allow privacy",
  rows: [
    {
      label: "settings.permissionLocation",
      Live: LocationPermissionRow,
      searchTerms: "gps location precise approximate",
    },
    {
      label: "settings.permissionActivityAndroid",
      Live: ActivityPermissionRow,
      searchTerms: "steps step counting pedometer motion fitness activity health",
    },
    {
      label: "settings.permissionNotifications",
      Live: NotificationPermissionRow,
      // The app shows no notifications in browsers.
      isShown: () => HAS_APP_SETTINGS,
      searchTerms: "notifications alerts",
    },
    {
      label: "settings.permissionCamera",
      Live: CameraPermissionRow,
      searchTerms: "camera photos qr scan",
    },
  ],
};
