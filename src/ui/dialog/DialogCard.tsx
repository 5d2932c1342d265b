import { memo, type ReactNode } from "react";
import { ScrollView, StyleSheet, type TextStyle, useWindowDimensions, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import type { DialogAction } from "./actionLock";
import { DialogButton } from "./DialogButton";

/** Windows lower than this show no icon. */
const GLYPH_WINDOW_PX = 420;

export interface DialogContent {
  icon?: GlyphName;
  title: string;
  message?: ReactNode;
  actions: readonly DialogAction[];
  /** Alignment of the message; "left" means the start of the line. */
  textAlign?: TextStyle["textAlign"];
  /** Stacks the actions even when there are only one or two. */
  stackActions?: boolean;
}

interface Props extends DialogContent {
  visible: boolean;
  /** The title names the dialog. */
  titleId: string;
  onAction: (action: DialogAction, index: number) => void;
}

function Content({
  icon,
  title,
  message,
  actions,
  textAlign = "left",
  stackActions = false,
  titleId,
  onAction,
}: Props) {
  const colors = useM3Colors();
  const hasRoom = useWindowDimensions().height >= GLYPH_WINDOW_PX;
  const stacked = stackActions || actions.length > 2;
  const buttons = actions.map((action, index) => (
    <DialogButton
      // The index is a safe key here: the order is fixed, while labels may repeat.
      key={index}
      action={action}
      isMain={index === actions.length - 1}
      onPress={() => onAction(action, index)}
    />
  ));
  return (
    <>
      {icon && hasRoom && (
        <FaIcon name={icon} size={24} color={colors.primary} style={styles.icon} />
      )}
      <Text id={titleId} role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {title}
      </Text>
      {message ? (
        <ScrollView style={styles.message} alwaysBounceVertical={false}>
          {typeof message === "string" ? (
            <Text
              style={[
                styles.text,
                { color: colors.onSurfaceVariant },
                textAlign !== "left" && { textAlign },
              ]}
            >
              {message}
            </Text>
          ) : (
            message
          )}
        </ScrollView>
      ) : (
        <View style={styles.noMessage} />
      )}
      <View style={stacked ? styles.stack : styles.row}>
        {stacked ? [...buttons].reverse() : buttons}
      </View>
    </>
  );
}

/** Keeps the last visible content for the closing animation. */
export const DialogCard = memo(Content, (_, next) => !next.visible);

const styles = StyleSheet.create({
  icon: { alignSelf: "center", marginBottom: 16 },
  title: { fontFamily: Fonts.semiBold, fontSize: 24, textAlign: "center", marginBottom: 12 },
  message: { flexGrow: 0, flexShrink: 1, marginBottom: 24 },
  text: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  noMessage: { height: 8 },
  stack: { gap: 8 },
  row: {
    flexDirection: "row",
    // Wraps two long labels, the main action above.
    flexWrap: "wrap-reverse",
    alignItems: "center",
    justifyContent: "flex-end",
    gap: 8,
  },
});
