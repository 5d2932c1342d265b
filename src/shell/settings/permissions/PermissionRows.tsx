/*
 * Settings rows that show the state of the location, activity, notification and camera permissions
 * and lead to the system's settings. Each row gets a health value and a subtitle, then hands them
 * to PermissionStatusRow, which derives the glyph and the spoken label. Location comes from the
 * store and activity from a hook, while notifications and camera are probed again when the screen
 * or the app becomes active. No row asks for a permission itself.
 */
import { useShallow } from "zustand/react/shallow";
import { type TextKey, useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { openLocationSettings } from "@/location/openLocationSettings";
import { HAS_APP_SETTINGS, openAppSettings, openNotificationSettings } from "@/platform/links";
import { openPlayServicesSettings } from "@/sensors/steps";
import { useStepPermission } from "@/sensors/useStepPermission";
import { useAppStore } from "@/store/appStore";
import type { GlyphName } from "@/ui/icons/FaIcon";
import type { LiveRowProps } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import {
  activityHealth,
  GENERIC_SUBTITLES,
  locationHealth,
  type PermissionHealth,
  probeCamera,
  probeNotifications,
} from "./health";
import { type Status, StatusGlyph } from "./StatusGlyph";
import { useFocusedProbe } from "./useFocusedProbe";

interface StatusRowProps extends LiveRowProps {
  icon: GlyphName;
  health: PermissionHealth;
  subtitle: string;
  /** Opens the page of the system's settings on which the permission can be changed. */
  onPress?: () => void;
}

/**
 * Partial, because some states deliberately have no entry; a lookup then gives undefined, and the
 * row leaves that element out.
 */
type ByHealth<Value> = Partial<Record<PermissionHealth, Value>>;

/**
 * "checking" and "unavailable" get no glyph, so their subtitle alone tells the state.
 */
const GLYPHS: ByHealth<Status> = { granted: "good", problem: "poor", notAsked: "open" };

/**
 * Words for states whose subtitle may not name them: a granted permission shows its purpose there.
 * The subtitle of "notAsked" already says it.
 */
const SPOKEN: ByHealth<TextKey> = {
  granted: "settings.permissionAllowed",
  problem: "settings.permissionNeedsAttention",
};

export function PermissionStatusRow(props: StatusRowProps) {
  const { label, icon, health, subtitle, position } = props;
  const t = useT();
  const [glyph, spoken] = [GLYPHS[health], SPOKEN[health]];
  // Without settings pages to open, the row loses both its press handler and the hint that
  // announces it.
  const onPress = HAS_APP_SETTINGS ? props.onPress : undefined;
  return (
    <SettingsRow
      label={label}
      subtitle={subtitle}
      icon={icon}
      iconStyle="solid"
      position={position}
      trailingNode={glyph && <StatusGlyph status={glyph} />}
      accessibilityLabel={listed([label, spoken && t(spoken), subtitle])}
      accessibilityHint={onPress && t("common.openSettings")}
      onPress={onPress}
    />
  );
}

/**
 * Expects an opener that resolves to whether the page opened; a false result is only logged, and
 * the user sees no message.
 */
async function openPage(open = openAppSettings): Promise<void> {
  if (!(await open())) console.warn("[permissions] openSettings failed");
}

export function LocationPermissionRow(row: LiveRowProps) {
  const t = useT();
  // locationHealth returns a new object on each call. The shallow comparison keeps store updates
  // that leave both fields equal from rendering the row again.
  const { health, subtitle } = useAppStore(useShallow(locationHealth));
  return (
    <PermissionStatusRow
      {...row}
      icon="location-crosshairs"
      health={health}
      subtitle={t(subtitle)}
      onPress={() => void openPage(openLocationSettings)}
    />
  );
}

export function ActivityPermissionRow(row: LiveRowProps) {
  const t = useT();
  const state = useStepPermission();
  const { health, subtitle } = activityHealth(state);
  // When Play services block step counting, the app's own permission page wouldn't help, so the
  // press leads to their settings.
  const open = () => void (state.playServicesBlocked ? openPlayServicesSettings() : openPage());
  return (
    <PermissionStatusRow
      {...row}
      icon="shoe-prints"
      health={health}
      subtitle={t(subtitle)}
      onPress={health === "unavailable" ? undefined : open}
    />
  );
}

/** The purpose of a granted permission, or the state of another one. */
function useGenericSubtitle(health: PermissionHealth, purpose: string): string {
  const t = useT();
  return health === "granted" ? purpose : t(GENERIC_SUBTITLES[health]);
}

export function NotificationPermissionRow(row: LiveRowProps) {
  const t = useT();
  // Starts as "checking" until the first probe answers, so the generic subtitle is shown before
  // the purpose can appear.
  const health = useFocusedProbe(probeNotifications);
  const subtitle = useGenericSubtitle(health, t("settings.permissionNotificationsPurpose"));
  return (
    <PermissionStatusRow
      {...row}
      {...{ health, subtitle }}
      icon="bell"
      onPress={() => void openPage(openNotificationSettings)}
    />
  );
}

export function CameraPermissionRow(row: LiveRowProps) {
  const t = useT();
  const health = useFocusedProbe(probeCamera);
  const subtitle = useGenericSubtitle(health, t("settings.permissionCameraPurpose"));
  return (
    <PermissionStatusRow
      {...row}
      {...{ health, subtitle }}
      icon="camera"
      onPress={() => void openPage()}
    />
  );
}
