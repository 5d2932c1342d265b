/*
 * Shows theme options as a grid of round swatches that acts as a radio group. The grid keeps no
 * selection of its own: the caller passes the selected seed, a press reports the seed of the
 * option, and the check moves when the caller passes the new one back. Each swatch is filled by
 * the first face that fits its option: a phone icon, a background texture or two colour halves.
 */
import { Image, StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { getThemeBackgroundImage } from "@/theme/backgroundImage";
import type { ThemeSeed } from "@/theme/chosenTheme";
import { Fonts } from "@/theme/fonts";
import { hapticCategoryPick } from "@/theme/haptics";
import { getSwatchColors } from "@/theme/swatchColors";
import { useM3Colors } from "@/theme/ThemeContext";
import { useReliableColorScheme } from "@/theme/useReliableColorScheme";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { ShrinkingText } from "@/ui/text/ShrinkingText";
import { seedOf, type ThemeOption } from "./themeOptions";

interface Props {
  label: string;
  options: readonly ThemeOption[];
  /**
   * Compared by `===` with the seed of each option. When none matches, no swatch is checked, as
   * happens in one of two grids that share a selection.
   */
  selected: ThemeSeed;
  onSelect: (seed: ThemeSeed) => void;
  scale: number;
}

/**
 * The label keys serve as React keys, so two options in one grid must not share one.
 */
export function ThemeGrid({ label, options, selected, onSelect, scale }: Props) {
  const colors = useM3Colors();
  return (
    <View
      role="radiogroup"
      aria-label={label}
      style={[styles.grid, { backgroundColor: colors.surfaceContainer }]}
    >
      {options.map((option) => (
        <Swatch
          key={option.labelKey}
          option={option}
          isSelected={seedOf(option) === selected}
          onPress={() => onSelect(seedOf(option))}
          scale={scale}
        />
      ))}
    </View>
  );
}

interface SwatchProps {
  option: ThemeOption;
  isSelected: boolean;
  onPress: () => void;
  scale: number;
}

function Swatch({ option, isSelected, onPress, scale }: SwatchProps) {
  // The label is spoken once, by the pressable; the caption below is hidden from screen readers
  // for that reason. `a11yLabelKey` is used where an option has one, otherwise the visible label
  // is read.
  const t = useT();
  const colors = useM3Colors();
  // At scale 1 the swatch is 48 across with a radius of 24, in a cell 64 wide. At 0.75 it is 36
  // with a radius of 18, in a cell of 48.
  const size = 48 * scale;
  // The face and the check both fill the swatch absolutely, so neither changes its size. The check
  // must come after the face to be drawn on top of it.
  return (
    <View style={[styles.option, { width: 64 * scale }]}>
      <PlatformPressable
        accessibilityRole="radio"
        accessibilityState={{ checked: isSelected }}
        accessibilityLabel={t(option.a11yLabelKey ?? option.labelKey)}
        haptic={hapticCategoryPick}
        onPress={onPress}
        style={[
          styles.swatch,
          { width: size, height: size, borderRadius: size / 2 },
          { backgroundColor: colors.surfaceContainerHigh },
          isSelected && { borderWidth: 3, borderColor: colors.onSurface },
        ]}
      >
        <View style={[StyleSheet.absoluteFill, styles.face, { borderRadius: size / 2 }]}>
          <SwatchFace option={option} size={size} />
        </View>
        {isSelected && (
          <View
            aria-hidden
            style={[StyleSheet.absoluteFill, styles.check, { borderRadius: size / 2 }]}
          >
            <FaIcon name="check" size={18 * scale} color="#fff" solid />
          </View>
        )}
      </PlatformPressable>
      <View aria-hidden style={styles.captionBox}>
        <ShrinkingText
          room={scale}
          minimumFontScale={0.8}
          style={[
            styles.caption,
            isSelected
              ? { color: colors.onSurface, fontFamily: Fonts.semiBold }
              : { color: colors.onSurfaceVariant, fontFamily: Fonts.medium },
          ]}
        >
          {t(option.labelKey)}
        </ShrinkingText>
      </View>
    </View>
  );
}

/**
 * The order of the tests matters: the system option has to be handled first, as the code below
 * reads `option.seed`. A texture then wins over the plain colours, which serve seeds that have no
 * image.
 */
function SwatchFace({ option, size }: { option: ThemeOption; size: number }) {
  const colors = useM3Colors();
  if (option.kind === "system") {
    return <FaIcon name="mobile-screen" size={size * 0.42} color={colors.onSurface} solid />;
  }
  const texture = getThemeBackgroundImage(option.seed);
  // The image is drawn at twice the swatch's size and centred by `styles.face`, which also cuts
  // off what hangs over. For a size of 48 the image is 96 by 96, and only its middle part shows.
  if (texture) return <Image source={texture} style={{ width: size * 2, height: size * 2 }} />;
  return <SwatchDuotone seed={option.seed} />;
}

function SwatchDuotone({ seed }: { seed: string }) {
  // The scheme can be missing, and light is then assumed so that `getSwatchColors` gets a definite
  // one.
  const scheme = useReliableColorScheme() ?? "light";
  // The first colour of the pair fills the upper half and the second the lower; both halves have
  // `flex: 1` and so share the height equally.
  const [top, bottom] = getSwatchColors(seed, scheme);
  return (
    <View aria-hidden style={StyleSheet.absoluteFill}>
      <View style={[styles.half, { backgroundColor: top }]} />
      <View style={[styles.half, { backgroundColor: bottom }]} />
    </View>
  );
}

/**
 * The caption reaches 3 past its cell on both sides. With a column gap of 8, neighbouring captions
 * still stand 2 apart; a margin beyond -4 would let them overlap.
 */
const styles = StyleSheet.create({
  grid: {
    flexDirection: "row",
    flexWrap: "wrap",
    justifyContent: "center",
    rowGap: 14,
    columnGap: 8,
    padding: 16,
    borderRadius: 20,
  },
  option: { alignItems: "center", gap: 6 },
  swatch: { alignItems: "center", justifyContent: "center" },
  face: { alignItems: "center", justifyContent: "center", overflow: "hidden" },
  half: { flex: 1 },
  // Keeps the white check visible on light swatches.
  check: { alignItems: "center", justifyContent: "center", backgroundColor: "rgba(0,0,0,0.45)" },
  // Lets long names extend into the gaps between the swatches.
  captionBox: { alignSelf: "stretch", marginHorizontal: -3 },
  caption: { textAlign: "center", fontSize: 12, lineHeight: 16 },
});
