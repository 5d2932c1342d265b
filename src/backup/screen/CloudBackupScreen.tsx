/*
 * Draws the settings of the cloud backup and passes every press on to the backup flows. One call
 * of useBackupFlows holds the running action, the error and the notice, and its result is handed
 * down to the signed-in section and the dialog, since a second call would have a state of its own.
 * The setting and the time of the last backup come from the app store, the user from
 * useBackupAuth. Rows for the account appear only if signing in is possible and somebody is signed
 * in.
 */
import type { User } from "firebase/auth";
import type { ComponentProps } from "react";
import { StyleSheet, View } from "react-native";
import { canSignIn } from "@/account/canSignIn";
import { useBackupAuth } from "@/account/useBackupAuth";
import { getNumberLocale, type TextKey, useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { GROUPED_ROW_GAP, groupedPositionAt } from "@/ui/list/groupedRows";
import { SectionHeader } from "@/ui/list/SectionHeader";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { SettingsToggleRow } from "@/ui/settings/SettingsToggleRow";
import { Text } from "@/ui/text/Text";
import { useMinuteClock } from "@/ui/useClock";
import { BackupDialog } from "./BackupDialog";
import { formatLastBackup } from "./formatLastBackup";
import { accountInfo, HowItWorks } from "./HowItWorks";
import { type BackupFlows, useBackupFlows } from "./useBackupFlows";

export function CloudBackupScreen() {
  const t = useT();
  const { user, initializing } = useBackupAuth();
  const flows = useBackupFlows();
  // The setting can be on while nobody is signed in. The toggle then shows off, so that pressing
  // it starts the enabling flow with its sign-in. While the user is still being determined, the
  // stored setting is shown, which keeps the toggle from jumping at the start.
  const isOn = useAppStore((state) => state.cloudBackupEnabled);
  const isPossible = canSignIn();
  // A sign-in error is shown below the toggle, a deletion error below the rows of the signed-in
  // section, each next to the control that led to it.
  const { running, error } = flows;
  return (
    <>
      <ScrollingSubScreen title={t("cloudBackup.title")} style={styles.content}>
        <SettingsToggleRow
          icon="cloud-arrow-up"
          iconStyle="solid"
          label={t("cloudBackup.enable")}
          subtitle={t("cloudBackup.enableSubtitle")}
          value={isOn && isPossible && (user !== null || initializing)}
          onValueChange={flows.handleToggle}
          disabled={!isPossible || running !== null}
        />
        <Line text={!isPossible && "cloudBackup.unavailable"} isError />
        <Line text={running === "enabling" && "cloudBackup.signingIn"} />
        <Line text={error === "cloudBackup.signInError" && error} isError />
        {isPossible && user && <SignedIn user={user} flows={flows} isOn={isOn} />}
        <HowItWorks account={isPossible ? accountInfo(user) : null} />
      </ScrollingSubScreen>
      <BackupDialog flows={flows} />
    </>
  );
}

/**
 * A line about progress or an error, read aloud when it appears. Android announces only changes inside a
 * live region that is there already, so that one is always rendered, and never collapsed.
 */
function Line({ text, isError = false }: { text: TextKey | false; isError?: boolean }) {
  const t = useT();
  const colors = useM3Colors();
  // With false as text the outer view stays and only its content goes. Errors interrupt the screen
  // reader, progress waits for its turn, and only progress gets a spinner.
  return (
    <View aria-live={isError ? "assertive" : "polite"} collapsable={false}>
      {text && (
        <View style={styles.line}>
          {!isError && <M3Spinner size={16} strokeWidth={2.5} color={colors.primary} />}
          <Text style={[styles.text, { color: isError ? colors.error : colors.onSurfaceVariant }]}>
            {t(text)}
          </Text>
        </View>
      )}
    </View>
  );
}

type Row = ComponentProps<typeof SettingsRow>;

/**
 * Conditional rows are passed as false and removed before positions are given out. If the first of
 * three is false, the others get positions 0 and 1 of 2, so the group's outer corners stay right.
 * Labels serve as keys and must differ within a group. A row may override the icon style and
 * chevron, but not its position.
 */
function renderGroupedRows(rows: readonly (Row | false)[]) {
  const shown = rows.filter((row) => row !== false);
  return (
    <View style={{ gap: GROUPED_ROW_GAP }}>
      {shown.map((row, index) => (
        <SettingsRow
          key={row.label}
          iconStyle="solid"
          showChevron={false}
          {...row}
          position={groupedPositionAt(index, shown.length)}
        />
      ))}
    </View>
  );
}

interface SignedInProps {
  user: User;
  flows: BackupFlows;
  isOn: boolean;
}

function SignedIn({ user, flows, isOn }: SignedInProps) {
  const t = useT();
  const colors = useM3Colors();
  const lastBackupAt = useAppStore((state) => state.backupLastSyncedAt);
  // The current time is passed to formatLastBackup, so the age in words follows the clock; without
  // a last backup there is no age to update.
  const now = useMinuteClock(lastBackupAt !== null);
  const { running, error } = flows;
  const { icon, iconStyle } = accountInfo(user);
  // While a flow runs, the rows get no press handler. This is what keeps a second flow from
  // starting, as run doesn't check for one itself.
  const whenIdle = (press: () => void) => (running ? undefined : press);
  const spinner = (color: string) => <M3Spinner size={20} strokeWidth={2.5} color={color} />;
  return (
    <>
      <SectionHeader label={t("cloudBackup.status")} colors={colors} />
      {renderGroupedRows([
        !isOn && {
          icon: "triangle-exclamation",
          label: t("cloudBackup.pausedTitle"),
          subtitle: t("cloudBackup.pausedSubtitle"),
        },
        { icon, iconStyle, label: t("cloudBackup.signedIn"), subtitle: user.email ?? undefined },
        {
          icon: "right-from-bracket",
          label: t("cloudBackup.signOut"),
          onPress: whenIdle(flows.handleSignOut),
        },
      ])}
      <SectionHeader label={t("cloudBackup.backupSection")} colors={colors} />
      {renderGroupedRows([
        lastBackupAt !== null && {
          icon: "clock-rotate-left",
          label: t("cloudBackup.lastBackup"),
          subtitle: formatLastBackup(lastBackupAt, now, t, getNumberLocale()),
        },
        {
          icon: "cloud-arrow-down",
          label: t("cloudBackup.restore"),
          trailingNode: running === "looking" && spinner(colors.primary),
          onPress: whenIdle(() => void flows.run("looking")),
        },
        {
          icon: "trash-can",
          label: t("cloudBackup.delete"),
          destructive: true,
          trailingNode: running === "deleting" && spinner(colors.error),
          onPress: whenIdle(flows.confirmDelete),
        },
      ])}
      <Line text={error === "cloudBackup.deleteError" && error} isError />
    </>
  );
}

/**
 * The margin of a line is the gutter plus 16, the same inset as the content of the card in
 * HowItWorks. The text may shrink, so a long message wraps beside the spinner.
 */
const styles = StyleSheet.create({
  content: { paddingTop: 8 },
  line: {
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    marginTop: 12,
    marginHorizontal: SETTINGS_GUTTER + 16,
  },
  text: { flexShrink: 1, fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
});
