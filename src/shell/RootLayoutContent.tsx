/*
 * Composes everything that surrounds the pages: theme, status bar, background, navigator and the
 * dialogs that can appear over any page. The composed theme feeds three consumers, namely the
 * app's own contexts, the navigator's theme and the window behind the app. Effects pass language
 * and background on to the platform. Nothing is drawn until the fonts are ready, but the hooks
 * already run by then.
 */
import { DarkTheme, DefaultTheme, ThemeProvider } from "expo-router/react-navigation";
import { useEffect, useMemo } from "react";
import { StatusBar, StyleSheet } from "react-native";
import { GestureHandlerRootView } from "react-native-gesture-handler";
import { AccountChooser } from "@/account/AccountChooser";
import { BackupSyncManager } from "@/backup/BackupSyncManager";
import { TrophyToast } from "@/game/trophies/TrophyToast";
import { useLanguage } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { resolveLanguage } from "@/i18n/languages";
import { useFontFiles } from "@/platform/fonts";
import { setDocumentLanguage } from "@/platform/locale";
import { perfLog } from "@/platform/perfLog";
import { setWindowBackground } from "@/platform/windowBackground";
import { usePreviewedTheme } from "@/theme/chosenTheme";
import { FONT_FILES } from "@/theme/fontFiles";
import { ThemeContext, ThemeEffectContext } from "@/theme/ThemeContext";
import { useComposedTheme } from "@/theme/useComposedTheme";
import { RecordingEdgeGlow } from "@/trails/recording/RecordingEdgeGlow";
import { WeakSignalDialog } from "@/trails/recording/WeakSignalDialog";
import { ThemeBackground } from "@/ui/surface/ThemeBackground";
import { useAppActive } from "@/ui/useAppActive";
import { PageFocus } from "./PageFocus";
import { useRegisterQuickActions } from "./quickActions";
import { RootStack } from "./RootStack";

/** Browsers mirror the styles below a view with a right-to-left language. */
const MIRRORED = IS_RTL ? { lang: "ar" } : {};

export function RootLayoutContent() {
  useEffect(() => perfLog("LIFECYCLE", "root-mount"), []);
  useRegisterQuickActions();
  // RootLayout passes the same list to fetchFontFiles on import, before the first render.
  const fontsReady = useFontFiles(FONT_FILES);
  const { colors, effect, windowBackground, lightStatusBar, dark } = useComposedTheme();
  const language = useLanguage();
  useEffect(() => setDocumentLanguage(resolveLanguage(language).code), [language]);
  const isPreview = usePreviewedTheme() !== undefined;
  // Also when the app returns: Android then resets the navigation bar of an open dialog.
  const isActive = useAppActive();
  // `isActive` isn't read in the effect. It is listed so that its change alone sets the background
  // again; without it, equal colours would skip the call when the app returns.
  useEffect(
    () => setWindowBackground(windowBackground, dark, isPreview),
    [windowBackground, dark, isPreview, isActive],
  );

  // Memoised so that a render for another reason, such as a new language, doesn't hand the
  // navigator a new theme object and render its consumers.
  const navigatorTheme = useMemo(() => {
    const base = dark ? DarkTheme : DefaultTheme;
    return {
      ...base,
      // `card` is drawn behind each screen in browsers. An opaque colour would hide the theme's
      // texture.
      colors: { ...base.colors, background: colors.surface, card: windowBackground },
    };
  }, [dark, colors.surface, windowBackground]);

  // Has to stay below all hooks, since React needs the same hooks in every render.
  if (!fontsReady) return null;
  // The theme contexts enclose the background and the dialogs as well as the pages. Later siblings
  // are painted over earlier ones, so whatever may overlap a page has to come after RootStack.
  return (
    <GestureHandlerRootView style={styles.fill}>
      <ThemeContext value={colors}>
        <ThemeEffectContext value={effect}>
          <StatusBar barStyle={lightStatusBar ? "light-content" : "dark-content"} />
          <ThemeBackground {...MIRRORED}>
            <ThemeProvider value={navigatorTheme}>
              {/* Before the pages: its effect runs first, and a new page can focus a field after it. */}
              <PageFocus />
              <RootStack background={colors.surface} />
              <RecordingEdgeGlow />
              <WeakSignalDialog />
              <BackupSyncManager />
              <TrophyToast />
              <AccountChooser />
            </ThemeProvider>
          </ThemeBackground>
        </ThemeEffectContext>
      </ThemeContext>
    </GestureHandlerRootView>
  );
}

/**
 * Without it the root view would be only as high as its content.
 */
const styles = StyleSheet.create({ fill: { flex: 1 } });
