/*
 * Turns the current notice of the backup flows into one modal dialog. The kind of notice decides
 * the texts and buttons, and the buttons call back into the flows, which then set another notice
 * or none. Nothing is stored here, so the dialog closes once the flows have no notice.
 */
import { useT, type Translate } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { DialogContent } from "@/ui/dialog/DialogCard";
import { M3Dialog } from "@/ui/dialog/M3Dialog";
import type { GlyphName } from "@/ui/icons/FaIcon";
import type { BackupFlows, Notice } from "./useBackupFlows";

function contentOf(
  notice: Notice,
  t: Translate,
  flows: BackupFlows,
  isHost: boolean,
): DialogContent {
  const { closeNotice, restore, run } = flows;
  // For notices that only tell something: the single button closes them, and no flow is started.
  const infoDialog = (icon: GlyphName, title: string, message: string): DialogContent => ({
    icon,
    title,
    message,
    actions: [{ label: t("cloudBackup.ok"), onPress: closeNotice }],
  });
  switch (notice.kind) {
    case "restore": {
      const { pins, trails } = notice.summary;
      return {
        icon: "cloud-arrow-down",
        title: t("cloudBackup.restoreTitle"),
        message: t("cloudBackup.restoreMessage", { pins, trails }),
        actions: [
          { label: t("cloudBackup.restoreNotNow"), onPress: closeNotice },
          { label: t("cloudBackup.restoreConfirm"), onPress: () => restore(notice) },
        ],
      };
    }
    case "restored": {
      const { pinsAdded: pins, trailsAdded: trails } = notice.result;
      // With 2 new pins and 0 trails the sum is 2 and the counts are shown; with 0 and 0 the phone
      // already had everything, so the text says that instead.
      return pins + trails > 0
        ? infoDialog(
            "circle-check",
            t("cloudBackup.restoreDoneTitle"),
            t("cloudBackup.restoreDoneMessage", { pins, trails }),
          )
        : infoDialog(
            "circle-check",
            t("cloudBackup.restoreUpToDateTitle"),
            t("cloudBackup.restoreUpToDateMessage"),
          );
    }
    case "none":
      return infoDialog(
        "cloud",
        t("cloudBackup.restoreNoneTitle"),
        t("cloudBackup.restoreNoneMessage"),
      );
    case "unreadable":
      return infoDialog(
        "triangle-exclamation",
        t("cloudBackup.unreadableTitle"),
        t("cloudBackup.unreadableMessage"),
      );
    case "delete":
      // For anyone but a host the second text is false. The filter drops it before joining, so no
      // blank lines trail the message.
      return {
        icon: "trash-can",
        title: t("cloudBackup.deleteTitle"),
        message: [t("cloudBackup.deleteMessage"), isHost && t("cloudBackup.deleteEndsRally")]
          .filter(Boolean)
          .join("\n\n"),
        actions: [
          { label: t("cloudBackup.deleteCancel"), onPress: closeNotice },
          {
            label: t("cloudBackup.deleteConfirm"),
            // Starting the flow clears the notice first, so the question is gone while the
            // deletion runs.
            onPress: () => void run("deleting"),
            destructive: true,
          },
        ],
      };
    case "deleted":
      return infoDialog(
        "circle-check",
        t("cloudBackup.deletedTitle"),
        t("cloudBackup.deletedMessage"),
      );
  }
}

/**
 * Stands in while there is no notice, because title and actions are required even for a hidden
 * dialog.
 */
const NOTHING: DialogContent = { title: "", actions: [] };

/** The dialog for the current notice. */
export function BackupDialog({ flows }: { flows: BackupFlows }) {
  const t = useT();
  const { notice, closeNotice } = flows;
  const isHost = useAppStore((state) => state.activeRally?.role === "host");
  const content = notice ? contentOf(notice, t, flows, isHost) : NOTHING;
  // Dismissing counts as closing: for a restore question that came from enabling, closeNotice
  // takes it as "Not now" and switches the backup on.
  return <M3Dialog visible={notice !== undefined} onDismiss={closeNotice} {...content} />;
}
