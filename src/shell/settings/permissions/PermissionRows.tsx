import { useShallow } from "zustand/react/shallow";
import { type TextKey, useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import {
  HAS_APP_SETTINGS,
  openAppSettings,
  openLocationSettings,
  openNotificationSettings,
} from "@/platform/links";
import { openPlayServicesSettings } from "@/sensors/steps";
import { useStepPermission } from "@/sensors/useStepPermission";
import { useAppStore } from "@/store/appStore";
import type { GlyphName } from "@/ui/icons/FaIcon";
import type { LiveRowProps } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import {
  activityHealth,
  HEALTH_TEXTS,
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
  subtitle: TextKey;
  /** The page of the system's settings on which it can be changed. */
  openPage: () => Promise<unknown>;
}

type By<Value> = Partial<Record<PermissionHealth, Value>>;

const GLYPHS: By<Status> = { granted: "good", problem: "poor", notAsked: "open" };

const SPOKEN: By<TextKey> = {
  granted: "settings.permissionAllowed",
  problem: "settings.permissionNeedsAttention",
};

function PermissionStatusRow(props: StatusRowProps) {
  const { label, icon, health, subtitle: key, openPage, position } = props;
  const t = useT();
  const subtitle = t(key);
  const [glyph, spoken] = [GLYPHS[health], SPOKEN[health]];
  const canOpen = HAS_APP_SETTINGS && health !== "unavailable";
  return (
    <SettingsRow
      label={label}
      subtitle={subtitle}
      icon={icon}
      iconStyle="solid"
      position={position}
      trailingNode={glyph && <StatusGlyph status={glyph} />}
      accessibilityLabel={listed([label, spoken && t(spoken), subtitle])}
      accessibilityHint={canOpen ? t("common.openSettings") : undefined}
      onPress={canOpen ? () => void openPage() : undefined}
    />
  );
}

export function LocationPermissionRow(row: LiveRowProps) {
  const state = useAppStore(useShallow(locationHealth));
  const isOff = state.subtitle === "settings.permissionLocationOff";
  return (
    <PermissionStatusRow
      {...row}
      {...state}
      icon="location-crosshairs"
      openPage={isOff ? openLocationSettings : openAppSettings}
    />
  );
}

export function ActivityPermissionRow(row: LiveRowProps) {
  const state = useStepPermission();
  return (
    <PermissionStatusRow
      {...row}
      {...activityHealth(state)}
      icon="shoe-prints"
      openPage={state.playServicesBlocked ? openPlayServicesSettings : openAppSettings}
    />
  );
}

/** A row for a permission that is asked for whenever the row comes into view. */
function probedRow(
  icon: GlyphName,
  purpose: TextKey,
  probe: () => Promise<PermissionHealth>,
  openPage = openAppSettings,
) {
  return function ProbedPermissionRow(row: LiveRowProps) {
    const health = useFocusedProbe(probe);
    return (
      <PermissionStatusRow
        {...row}
        {...{ icon, health, openPage }}
        subtitle={health === "granted" ? purpose : HEALTH_TEXTS[health]}
      />
    );
  };
}

export const NotificationPermissionRow = probedRow(
  "bell",
  "settings.permissionNotificationsPurpose",
  probeNotifications,
  openNotificationSettings,
);
export const CameraPermissionRow = probedRow(
  "camera",
  "settings.permissionCameraPurpose",
  probeCamera,
);
