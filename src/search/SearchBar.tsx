/*
 * Draws a round back button and a text field with a button that clears it. The component holds no
 * text of its own: the query comes from the parent, and typing and clearing both report the new
 * text through the same callback. What back and submit do is also left to the parent, which can
 * reach the input itself through the forwarded ref.
 */
import { type ComponentRef, type Ref, useImperativeHandle, useRef } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { BackButton } from "@/ui/buttons/BackButton";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { TextInput } from "@/ui/text/Text";
import { SEARCH_BAR_HEIGHT } from "./layout";

interface Props {
  query: string;
  onChangeQuery: (query: string) => void;
  onSubmit: () => void;
  onFocus: () => void;
  onBack: () => void;
  ref: Ref<ComponentRef<typeof TextInput>>;
}

/** The back button and the search field, over the map. */
export function SearchBar({ query, onChangeQuery, onSubmit, onFocus, onBack, ref }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  // The bar needs the input for its clear button and the parent needs it too, so the inner ref is
  // passed on. The input is rendered unconditionally and its ref is set before this handle is
  // created, which is why the assertion holds.
  useImperativeHandle(ref, () => input.current!);
  const pod = [styles.pod, { backgroundColor: colors.surfaceContainerHigh }];
  return (
    <View style={styles.bar}>
      <View style={pod}>
        <BackButton onPress={onBack} />
      </View>
      <View style={[pod, styles.field]}>
        <FaIcon name="magnifying-glass" size={16} color={colors.onSurfaceVariant} solid />
        <TextInput
          ref={input}
          autoFocus
          value={query}
          onChangeText={onChangeQuery}
          onSubmitEditing={onSubmit}
          submitBehavior="submit"
          onFocus={onFocus}
          autoCorrect={false}
          returnKeyType="search"
          placeholder={t("search.placeholder")}
          placeholderTextColor={colors.onSurfaceVariant}
          aria-label={t("a11y.search.input")}
          style={[styles.input, { color: colors.onSurface }]}
        />
        {query !== "" && (
          <PlatformPressable
            borderless
            hitSlop={8}
            accessibilityLabel={t("a11y.search.clear")}
            onPress={() => {
              // Emptying the query also removes this button. The focus goes back to the field so
              // that a new query can be typed at once.
              onChangeQuery("");
              input.current?.focus();
            }}
            style={styles.clear}
          >
            <FaIcon name="xmark" size={14} color={colors.onSurfaceVariant} solid />
          </PlatformPressable>
        )}
      </View>
    </View>
  );
}

/**
 * The bar lets touches between its two parts through to what lies below. A radius of half the
 * height makes the ends round. The clear button is 24 wide, and its hit slop of 8 on each side
 * enlarges the touch area to 40.
 */
const styles = StyleSheet.create({
  bar: {
    height: SEARCH_BAR_HEIGHT,
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    pointerEvents: "box-none",
  },
  pod: {
    height: SEARCH_BAR_HEIGHT,
    borderRadius: SEARCH_BAR_HEIGHT / 2,
    boxShadow: "0 2px 8px rgba(0,0,0,0.18)",
  },
  field: {
    flex: 1,
    flexDirection: "row",
    alignItems: "center",
    gap: 10,
    paddingHorizontal: 16,
  },
  input: {
    flex: 1,
    // Inputs have a minimum width in browsers.
    minWidth: 0,
    height: SEARCH_BAR_HEIGHT,
    paddingVertical: 0,
    // No focus ring: the caret shows the focus.
    outlineStyle: "solid",
    outlineWidth: 0,
    fontFamily: Fonts.regular,
    fontSize: 16,
  },
  clear: {
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: "center",
    justifyContent: "center",
  },
});
