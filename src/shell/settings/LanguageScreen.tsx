/*
 * Lets the user choose a language or follow the system's, which is stored as null. A choice goes
 * to the store at once; if it also needs another layout direction, a dialog asks for a restart.
 * The restart saves the state, sets the direction and reloads the app, in this order.
 */
import { useState } from "react";
import { needsLayoutDirectionChange, syncLayoutDirection, useT } from "@/i18n";
import { resolveSystemLanguage, SUPPORTED_LANGUAGES } from "@/i18n/languages";
import { layoutDirection } from "@/platform/layoutDirection";
import { flushPersistedState, useAppStore } from "@/store/appStore";
import { hapticCategoryPick } from "@/theme/haptics";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { RadioCard } from "@/ui/choice/RadioCard";
import { M3Dialog } from "@/ui/dialog/M3Dialog";
import { ChoiceScreen } from "./ChoiceScreen";

/**
 * Each step that can reject has its own `try`, so a failed save is logged and the reload still
 * happens.
 */
async function restart(): Promise<void> {
  try {
    // Awaited because the reload discards what is only in memory; the new choice has to be written
    // by then.
    await flushPersistedState();
  } catch (error) {
    console.warn("[language] persist flush failed:", error);
  }
  // Comes before the reload, so that the app starts again with the new direction.
  syncLayoutDirection();
  try {
    await layoutDirection.reloadApp();
  } catch (error) {
    console.warn("[language] reload failed:", error);
  }
}

/**
 * Keeps the restart dialog open when it asks to be dismissed; the ways on are its button and going
 * back.
 */
const nothing = () => {};

export function LanguageScreen() {
  const t = useT();
  const override = useAppStore((state) => state.languageOverride);
  const setLanguageOverride = useAppStore((state) => state.setLanguageOverride);
  const [mustRestart, setMustRestart] = useState(false);
  const goBack = useGoBack();

  function choose(code: string | null) {
    setLanguageOverride(code);
    // The check takes no argument, so the language has to be stored first. A later choice that
    // needs no change of direction sets the flag back to false.
    setMustRestart(needsLayoutDirectionChange());
  }
  return (
    <>
      <ChoiceScreen title={t("language.title")} description={t("language.description")}>
        <RadioCard
          title={t("language.systemDefault")}
          subtitle={resolveSystemLanguage().nativeName}
          checked={override === null}
          haptic={hapticCategoryPick}
          onPress={() => choose(null)}
        />
        {SUPPORTED_LANGUAGES.map(({ code, nativeName }) => (
          <RadioCard
            key={code}
            title={nativeName}
            checked={override === code}
            haptic={hapticCategoryPick}
            onPress={() => choose(code)}
          />
        ))}
      </ChoiceScreen>
      <M3Dialog
        visible={mustRestart}
        onDismiss={nothing}
        // Back leaves without a restart; the next start applies the layout direction.
        onBack={goBack}
        icon="rotate-right"
        title={t("language.restartTitle")}
        message={t("language.restartMessage")}
        textAlign="center"
        actions={[{ label: t("language.restartNow"), onPress: restart }]}
      />
    </>
  );
}
