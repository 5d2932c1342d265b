/*
 * Turns the current question of the record flow into the text and buttons of one dialog. The flow
 * owns the question and the handlers; the dialog just picks the content by the kind of question
 * and wires each button to a handler. A dismissal closes the flow without starting anything from
 * here.
 */
import { useT } from "@/i18n";
import { LOCATION_ERRORS } from "@/location/locationErrors";
import { HAS_APP_SETTINGS } from "@/platform/links";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import type { DialogContent } from "@/ui/dialog/DialogCard";
import { DialogWindow } from "@/ui/dialog/DialogWindow";
import { Text } from "@/ui/text/Text";
import { useLastShown } from "@/ui/useLastShown";
import type { useRecordFlow } from "./useRecordFlow";

/**
 * Derived from the hook, so that a change to what the flow returns shows up here as a type error.
 */
type Flow = ReturnType<typeof useRecordFlow>;

/** Dialog for the current question of the record flow. */
export function RecordDialog({ flow }: { flow: Flow }) {
  const { question, close } = flow;
  // The content comes from the last question shown, while `visible` follows the current one. The
  // dialog thus keeps its text while it closes, after the question has become null.
  const content = useContent(flow, useLastShown(question));
  return content && <DialogWindow visible={question !== null} onDismiss={close} {...content} />;
}

function useContent(flow: Flow, question: Flow["question"]): DialogContent | null {
  const t = useT();
  const { close, start } = flow;
  // Comes after the hook, which has to run in each render. Null here means that no dialog is
  // rendered.
  if (!question) return null;
  const cancel = { label: t("common.cancel"), onPress: close };
  switch (question.kind) {
    // Where the app's settings can't be opened, a single OK button closes the dialog.
    case "noLocation":
      return {
        icon: "location-arrow",
        title: t(LOCATION_ERRORS[question.reason].titleKey),
        message: t(LOCATION_ERRORS[question.reason].detailKey),
        actions: HAS_APP_SETTINGS
          ? [cancel, { label: t("common.openSettings"), onPress: () => void flow.allowLocation() }]
          : [{ label: t("common.ok"), onPress: close }],
      };
    case "battery": {
      // Both answers pass the problem on, so the flow knows which one was put off or is to be
      // solved.
      const { problem } = question;
      return {
        icon: "battery-quarter",
        title: t("trail.record"),
        message: t(
          problem === "restricted" ? "rally.batteryRestrictedSelf" : "rally.batteryOptimizedSelf",
        ),
        actions: [
          {
            label: t("rally.batteryDialogLater"),
            onPress: () => flow.recordDespiteBattery(problem),
          },
          { label: t("rally.batteryDialogFix"), onPress: () => void flow.fixBattery(problem) },
        ],
      };
    }
    case "endsWithPage":
      return {
        icon: "route",
        title: t("trail.pageNoteTitle"),
        message: t("trail.pageNoteMessage"),
        actions: [cancel, { label: t("trail.bgPermContinue"), onPress: flow.confirmPageNote }],
      };
    // Has no cancel button: either answer goes on with the flow, and dismissing the dialog is the
    // way out.
    case "notifications":
      return {
        icon: "bell",
        title: t("trail.notifPermTitle"),
        message: t("trail.notifPermMessage"),
        actions: [
          { label: t("common.notNow"), onPress: flow.recordWithoutNotifications },
          { label: t("trail.bgPermContinue"), onPress: flow.allowNotifications },
        ],
      };
    // Both questions concern an existing pin and have the same three answers, so they differ just
    // in their texts.
    case "startFromPin":
    case "replaceTrail": {
      const replaces = question.kind === "replaceTrail";
      const message = t(replaces ? "trail.replaceMessage" : "trail.startFromPinMessage");
      return {
        icon: "route",
        title: t(replaces ? "trail.replaceTitle" : "trail.startFromPinTitle"),
        message: <PinQuestion message={message} pinName={question.pin.name} />,
        actions: [
          cancel,
          {
            label: t(replaces ? "trail.newTrailInstead" : "trail.noNewTrail"),
            variant: "secondary",
            // Null starts a recording that isn't tied to the pin in question; the last button
            // passes the pin.
            onPress: () => start(null),
          },
          {
            label: t(replaces ? "trail.replace" : "trail.startHere"),
            onPress: () => start(question.pin),
          },
        ],
      };
    }
  }
}

/**
 * The line break after the message puts the name on a line of its own, larger and in a stronger
 * colour. Both are one nested text, so they wrap and are read together.
 */
function PinQuestion({ message, pinName }: { message: string; pinName: string }) {
  const colors = useM3Colors();
  return (
    <Text
      style={{
        color: colors.onSurfaceVariant,
        fontFamily: Fonts.regular,
        fontSize: 14,
        lineHeight: 20,
      }}
    >
      {`${message}\n`}
      <Text
        style={{
          color: colors.onSurface,
          fontFamily: Fonts.semiBold,
          fontSize: 17,
          lineHeight: 28,
        }}
      >
        {pinName}
      </Text>
    </Text>
  );
}
