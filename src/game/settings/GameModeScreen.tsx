/*
 * Shows the switch for the game and, below it, the player's statistics for one bearing model at a
 * time. Guesses come from the app store and are filtered by a model held in local state, which
 * feeds the accuracy card at once and the list of places a little later. The reset clears the
 * stored guesses through the store, and the subscription then redraws the statistics. Only the
 * title and the description are drawn at first; the rest waits for the deferred mount.
 */
import { useRouter } from "expo-router";
import { useDeferredValue, useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { ScoringExplainerDialog } from "@/game/stats/ScoringExplainerDialog";
import { useEarnedTrophies } from "@/game/trophies/useEarnedTrophies";
import { useT } from "@/i18n";
import { guessesForModel } from "@/rules/guessStats";
import type { BearingModel } from "@/rules/types";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { DialogWindow } from "@/ui/dialog/DialogWindow";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { SectionHeader } from "@/ui/list/SectionHeader";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { SettingsToggleRow } from "@/ui/settings/SettingsToggleRow";
import { Text } from "@/ui/text/Text";
import { useDeferredMount } from "@/ui/useDeferredMount";
import { AccuracyCard } from "./AccuracyCard";
import { PlaceRecords } from "./PlaceRecords";

/**
 * Reads the store directly because it runs from a tap and needs no subscription. The model chosen
 * on the screen is not passed on, so it does not limit what is cleared. The active round is
 * dropped as well.
 */
function resetRecord(): void {
  const { clearGuesses, setActiveRound } = useAppStore.getState();
  clearGuesses();
  setActiveRound(null);
}

/** Switch of the game, and all statistics. */
export function GameModeScreen() {
  const t = useT();
  const colors = useM3Colors();
  const isOn = useAppStore((state) => state.gameModeEnabled);
  const setOn = useAppStore((state) => state.setGameModeEnabled);
  // While this is false the record is not mounted, so its filtering and its list do not hold up
  // the first frame.
  const isSettled = useDeferredMount();
  // The empty dependency list makes this run after mounting and not on every render.
  useEffect(() => useAppStore.getState().setHasSeenGameMode(true), []);
  return (
    <ScrollingSubScreen title={t("gameMode.title")} style={styles.content}>
      <Text style={[styles.description, { color: colors.onSurfaceVariant }]}>
        {t("gameMode.description")}
      </Text>
      {isSettled && (
        <>
          <SettingsToggleRow
            icon="bullseye"
            iconStyle="solid"
            label={t("gameMode.enableLabel")}
            subtitle={t("gameMode.enableSubtitle")}
            value={isOn}
            onValueChange={setOn}
          />
          <PlayerRecord />
        </>
      )}
    </ScrollingSubScreen>
  );
}

function PlayerRecord() {
  const t = useT();
  const colors = useM3Colors();
  const router = useRouter();
  const allGuesses = useAppStore((state) => state.guesses);
  const trophies = useEarnedTrophies();
  // Filters this screen only; the model for new guesses is set on the scoring screen.
  const [model, setModel] = useState(() => useAppStore.getState().guessBearingModel);
  // One value for both dialogs, so they can't be open at the same time.
  const [dialog, setDialog] = useState<"reset" | "scoring" | null>(null);
  const close = () => setDialog(null);
  // Follows the model at once. The places use the deferred model, so after a switch the card can
  // already show the new model while the list still shows the old one.
  const guesses = guessesForModel(allGuesses, model);
  // Deferred: the list may have hundreds of rows.
  const placesModel = useDeferredValue<BearingModel | null>(model, null);
  // The deferred model is null on the first render, which holds back the places and the reset row.
  // The reset row also needs a guess with the selected model. The dialogs are outside these
  // conditions, so the reset dialog stays mounted when clearing the guesses removes its row.
  return (
    <>
      <SectionHeader label={t("gameMode.accuracyHeading")} colors={colors} />
      <View style={styles.inset}>
        <AccuracyCard
          guesses={guesses}
          model={model}
          onChangeModel={setModel}
          onExplain={() => setDialog("scoring")}
        />
      </View>
      <View style={styles.row}>
        <SettingsRow
          icon="trophy"
          iconStyle="solid"
          label={t("trophies.title")}
          subtitle={t("trophies.counter", trophies)}
          onPress={() => router.push("/trophies")}
        />
      </View>
      {placesModel && <PlaceRecords model={placesModel} />}
      {placesModel && guesses.length > 0 && (
        <View style={styles.row}>
          <SettingsRow
            icon="trash-can"
            iconStyle="solid"
            label={t("gameMode.resetLabel")}
            subtitle={t("gameMode.resetSubtitle")}
            showChevron={false}
            destructive
            onPress={() => setDialog("reset")}
          />
        </View>
      )}
      <ScoringExplainerDialog visible={dialog === "scoring"} onDismiss={close} />
      <DialogWindow
        visible={dialog === "reset"}
        onDismiss={close}
        icon="trash-can"
        title={t("gameMode.resetConfirmTitle")}
        message={t("gameMode.resetConfirmMessage")}
        actions={[
          { label: t("common.cancel"), onPress: close },
          {
            label: t("gameMode.resetConfirmAction"),
            destructive: true,
            // Clears first and then closes. Cancelling or dismissing only closes, so this button
            // is the one way to the reset.
            onPress: () => {
              resetRecord();
              close();
            },
          },
        ]}
      />
    </>
  );
}

const styles = StyleSheet.create({
  content: { paddingTop: 4 },
  description: {
    marginHorizontal: SETTINGS_GUTTER,
    marginBottom: 16,
    fontFamily: Fonts.regular,
    fontSize: 14,
    lineHeight: 20,
  },
  inset: { marginHorizontal: SETTINGS_GUTTER },
  row: { marginTop: 16 },
});
