/*
 * Drives the GPX import from the empty start to the preview, with useGpxImport as the source of
 * the single state that decides what is drawn. In the preview state the header gains a button for
 * changing the file and ImportPreview takes over the body. In the idle, reading and error states
 * Start fills the body instead, and its buttons call back into pick or cancel. Only the hook
 * changes the state; the components here hold none of their own.
 */
import { Pressable, StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { isSecondTap } from "@/platform/doubleTap";
import { Fonts } from "@/theme/fonts";
import { linkColor } from "@/theme/linkColor";
import { useM3Colors } from "@/theme/ThemeContext";
import { BackButton } from "@/ui/buttons/BackButton";
import { Button } from "@/ui/buttons/Button";
import { FaIcon } from "@/ui/icons/FaIcon";
import { SafeArea } from "@/ui/layout/SafeArea";
import { ProgressTrack } from "@/ui/progress/ProgressTrack";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { ShrinkingText } from "@/ui/text/ShrinkingText";
import { Text } from "@/ui/text/Text";
import { ImportPreview } from "./ImportPreview";
import { type GpxImportState, useGpxImport } from "./useGpxImport";

/** Imports a GPX file after a preview of its content. */
export function ImportGpxScreen() {
  const t = useT();
  const colors = useM3Colors();
  // In the preview the title shares the header with the button that changes the file, so it gets
  // half the window: 200 of 400, for example. Otherwise it may use the full width.
  const { width } = useWindowDimensions();
  // The callers below drop the promise of pick with void. That leaves no unhandled rejection,
  // because pick and the read it starts turn failures into the error state.
  const { state, pick, cancel } = useGpxImport();
  return (
    <SafeArea style={[styles.fill, { backgroundColor: colors.surface }]}>
      <View style={styles.header}>
        <BackButton />
        <ShrinkingText
          role="heading"
          room={state.kind === "preview" ? width / 2 : width}
          minimumFontScale={0.6}
          style={[styles.title, { color: colors.onSurface }]}
        >
          {t("gpxImport.title")}
        </ShrinkingText>
        {state.kind === "preview" && (
          <Pressable
            role="button"
            hitSlop={12}
            onPress={(event) => isSecondTap(event) || void pick()}
            style={styles.change}
          >
            <Text style={[styles.changeText, { color: linkColor(colors) }]}>
              {t("gpxImport.changeFile")}
            </Text>
          </Pressable>
        )}
      </View>
      {state.kind === "preview" ? (
        // The key resets the selection for another file.
        <ImportPreview key={state.importedAt} {...state} />
      ) : (
        <Start state={state} onPick={() => void pick()} onCancel={cancel} />
      )}
    </SafeArea>
  );
}

/**
 * The preview state is excluded, so once Start has dealt with "reading", only "idle" and "error"
 * are left for the type checker.
 */
interface StartProps {
  state: Exclude<GpxImportState, { kind: "preview" }>;
  onPick: () => void;
  onCancel: () => void;
}

function Start({ state, onPick, onCancel }: StartProps) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  // The same bottom padding as in the preview, so that the button doesn't move.
  const column = [styles.start, { paddingBottom: 16 + bottom }];
  const colors = useM3Colors();
  const text = [styles.text, { color: colors.onSurfaceVariant }];
  // The filled part of the bar is the track's measured width times the share that has been read: a
  // track of 300 with a share of 0.5 gives 150. Cancel takes the place of the button for choosing
  // a file, so no second file can be picked from here during a read.
  if (state.kind === "reading") {
    return (
      <View style={column}>
        <View style={styles.middle}>
          <View style={styles.progress}>
            <ProgressTrack height={6} color={colors.primary} trackOpacity={0.24}>
              {(width) => (
                <View
                  style={[
                    styles.read,
                    { width: width * state.share, backgroundColor: colors.primary },
                  ]}
                />
              )}
            </ProgressTrack>
          </View>
          <Text aria-live="polite" style={text}>
            {t("gpxImport.reading")}
          </Text>
        </View>
        <Button variant="secondary" title={t("common.cancel")} onPress={onCancel} />
      </View>
    );
  }
  // Idle and error share one layout and differ in icon, colours and texts. TypeScript narrows the
  // state through this constant, which is what makes state.messageKey accessible below; that stops
  // working if state is reassigned in this function.
  const hasFailed = state.kind === "error";
  return (
    <View style={column}>
      <View style={styles.middle}>
        <View
          style={[
            styles.badge,
            { backgroundColor: hasFailed ? colors.errorContainer : colors.secondaryContainer },
          ]}
        >
          <FaIcon
            name={hasFailed ? "triangle-exclamation" : "file-import"}
            size={32}
            color={hasFailed ? colors.onErrorContainer : colors.onSecondaryContainer}
            solid
          />
        </View>
        <Text aria-live="polite" style={text}>
          {t(hasFailed ? state.messageKey : "gpxImport.description")}
        </Text>
      </View>
      <Button
        icon="folder-open"
        title={t(hasFailed ? "gpxImport.chooseAnother" : "gpxImport.chooseFile")}
        onPress={onPick}
      />
    </View>
  );
}

/**
 * The radii are half the heights, which makes the badge a circle (72 and 36) and rounds the ends
 * of the bar (6 and 3). The height of "read" has to match the height given to ProgressTrack.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { flexDirection: "row", alignItems: "center", gap: 4, padding: 8 },
  title: { flex: 1, fontFamily: Fonts.semiBold, fontSize: 22, lineHeight: 28 },
  change: { paddingHorizontal: 12 },
  changeText: { fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 20 },
  start: {
    flex: 1,
    width: "100%",
    maxWidth: 560,
    alignSelf: "center",
    paddingHorizontal: SETTINGS_GUTTER,
  },
  middle: { flex: 1, alignItems: "center", justifyContent: "center", gap: 20 },
  progress: { alignSelf: "stretch" },
  read: { height: 6, borderRadius: 3 },
  badge: {
    width: 72,
    height: 72,
    borderRadius: 36,
    alignItems: "center",
    justifyContent: "center",
  },
  text: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20, textAlign: "center" },
});
