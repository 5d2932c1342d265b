import type { User } from "firebase/auth";
import { StyleSheet, View } from "react-native";
import { useBackupAuth } from "@/account/useBackupAuth";
import { getNumberLocale, type TextKey, useT } from "@/i18n";
import { canSignIn } from "@/account/canSignIn";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { SectionHeader } from "@/ui/list/SectionHeader";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { SettingsToggleRow } from "@/ui/settings/SettingsToggleRow";
import { Text } from "@/ui/text/Text";
import { useMinuteClock } from "@/ui/useMinuteClock";
import { accountLook } from "./accountLook";
import { BackupDialog } from "./BackupDialog";
import { switchBackup } from "./backupFlows";
import { HowItWorks } from "./HowItWorks";
import { lastBackupText } from "./lastBackupText";
import { RowGroup, type RowProps } from "./RowGroup";
import { type BackupFlows, useBackupFlows } from "./useBackupFlows";

export function CloudBackupScreen() {
  const t = useT();
  const { user } = useBackupAuth();
  const flows = useBackupFlows();
  const isOn = useAppStore((state) => state.cloudBackupEnabled);
  const isPossible = canSignIn();
  const { running, failure } = flows;
  return (
    <>
      <ScrollingSubScreen title={t("cloudBackup.title")} style={styles.content}>
        <SettingsToggleRow
          icon="cloud-arrow-up"
          iconStyle="solid"
          label={t("cloudBackup.enable")}
          subtitle={t("cloudBackup.enableSubtitle")}
          value={isOn && isPossible && user !== null}
          onValueChange={(value) => (value ? void flows.run("enabling") : switchBackup(false))}
          disabled={!isPossible || running !== null}
        />
        {!isPossible && <Line text="cloudBackup.unavailable" isError />}
        {running === "enabling" && <Line text="cloudBackup.signingIn" />}
        {failure === "signInFailed" && <Line text="cloudBackup.signInError" isError />}
        {isPossible && user && <SignedIn user={user} flows={flows} isOn={isOn} />}
        <HowItWorks account={isPossible ? accountLook(user) : null} />
      </ScrollingSubScreen>
      <BackupDialog flows={flows} />
    </>
  );
}

/** Says what goes on above it, or what went wrong. */
function Line({ text, isError = false }: { text: TextKey; isError?: boolean }) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <View role={isError ? "alert" : "status"} style={styles.line}>
      {!isError && <M3Spinner size={16} strokeWidth={2.5} color={colors.primary} />}
      <Text style={[styles.text, { color: isError ? colors.error : colors.onSurfaceVariant }]}>
        {t(text)}
      </Text>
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
  const now = useMinuteClock(lastBackupAt !== null);
  const { running, failure } = flows;
  const whenIdle = (press: () => void) => (running ? undefined : press);

  const status: RowProps[] = [
    {
      icon: accountLook(user).icon,
      iconStyle: accountLook(user).iconStyle,
      label: t("cloudBackup.signedIn"),
      subtitle: user.email ?? undefined,
    },
    {
      icon: "right-from-bracket",
      label: t("cloudBackup.signOut"),
      onPress: whenIdle(() => flows.signOut()),
    },
  ];
  if (!isOn) {
    status.unshift({
      icon: "triangle-exclamation",
      label: t("cloudBackup.pausedTitle"),
      subtitle: t("cloudBackup.pausedSubtitle"),
    });
  }
  const backup: RowProps[] = [
    {
      icon: "cloud-arrow-down",
      label: t("cloudBackup.restore"),
      trailingNode: running === "looking" && <RowSpinner color={colors.primary} />,
      onPress: whenIdle(() => void flows.run("looking")),
    },
    {
      icon: "trash-can",
      label: t("cloudBackup.delete"),
      destructive: true,
      trailingNode: running === "deleting" && <RowSpinner color={colors.error} />,
      onPress: whenIdle(() => flows.ask({ kind: "delete" })),
    },
  ];
  if (lastBackupAt !== null) {
    backup.unshift({
      icon: "clock-rotate-left",
      label: t("cloudBackup.lastBackup"),
      subtitle: lastBackupText(lastBackupAt, Math.max(now, lastBackupAt), t, getNumberLocale()),
    });
  }
  return (
    <>
      <SectionHeader label={t("cloudBackup.status")} colors={colors} />
      <RowGroup rows={status} />
      <SectionHeader label={t("cloudBackup.backupSection")} colors={colors} />
      <RowGroup rows={backup} />
      {failure === "deleteFailed" && <Line text="cloudBackup.deleteError" isError />}
    </>
  );
}

const RowSpinner = ({ color }: { color: string }) => (
  <M3Spinner size={20} strokeWidth={2.5} color={color} />
);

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
