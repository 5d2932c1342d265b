import { useT, type Translate } from "@/i18n";
import type { DialogContent } from "@/ui/dialog/DialogCard";
import { M3Dialog } from "@/ui/dialog/M3Dialog";
import type { Notice } from "./backupFlows";
import type { BackupFlows } from "./useBackupFlows";

function contentOf(notice: Notice, t: Translate, flows: BackupFlows): DialogContent {
  const close = () => flows.ask(null);
  const ok = [{ label: t("cloudBackup.ok"), onPress: close }];
  switch (notice.kind) {
    case "restore": {
      const { pins, trails } = notice.summary;
      return {
        icon: "cloud-arrow-down",
        title: t("cloudBackup.restoreTitle"),
        message: t("cloudBackup.restoreMessage", { pins, trails }),
        actions: [
          // The backup stays off: writing now would mean to replace what wasn't wanted back.
          { label: t("cloudBackup.restoreNotNow"), onPress: close },
          { label: t("cloudBackup.restoreConfirm"), onPress: () => flows.restore(notice) },
        ],
      };
    }
    case "restored": {
      const { pinsAdded: pins, trailsAdded: trails } = notice.result;
      const hasAdded = pins + trails > 0;
      return {
        icon: "circle-check",
        title: t(hasAdded ? "cloudBackup.restoreDoneTitle" : "cloudBackup.restoreUpToDateTitle"),
        message: hasAdded
          ? t("cloudBackup.restoreDoneMessage", { pins, trails })
          : t("cloudBackup.restoreUpToDateMessage"),
        actions: ok,
      };
    }
    case "none":
      return {
        icon: "cloud",
        title: t("cloudBackup.restoreNoneTitle"),
        message: t("cloudBackup.restoreNoneMessage"),
        actions: ok,
      };
    case "unreadable":
      return {
        icon: "triangle-exclamation",
        title: t("cloudBackup.unreadableTitle"),
        message: t("cloudBackup.unreadableMessage"),
        actions: ok,
      };
    case "delete":
      return {
        icon: "trash-can",
        title: t("cloudBackup.deleteTitle"),
        message: t("cloudBackup.deleteMessage"),
        actions: [
          { label: t("cloudBackup.deleteCancel"), onPress: close },
          {
            label: t("cloudBackup.deleteConfirm"),
            onPress: () => void flows.run("deleting"),
            destructive: true,
          },
        ],
      };
    case "deleted":
      return {
        icon: "circle-check",
        title: t("cloudBackup.deletedTitle"),
        message: t("cloudBackup.deletedMessage"),
        actions: ok,
      };
  }
}

const NOTHING: DialogContent = { title: "", actions: [] };

/** What the screen has to ask or to tell. */
export function BackupDialog({ flows }: { flows: BackupFlows }) {
  const t = useT();
  const { notice, ask } = flows;
  const content = notice ? contentOf(notice, t, flows) : NOTHING;
  return <M3Dialog visible={notice !== null} onDismiss={() => ask(null)} {...content} />;
}
