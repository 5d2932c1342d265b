/*
 * Shows the target's picture with the arrival title and the photo buttons. A single animated value
 * follows the confirmation of the arrival: as it goes from 0 to 1, the sonar rings fade out, the
 * title fades in, and the picture turns from a circle into a rounded square. Taking, viewing and
 * discarding photos is left to the callbacks, so nothing about the photo is stored here.
 */
import { useEffect } from "react";
import { Pressable, StyleSheet, View } from "react-native";
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { useT } from "@/i18n";
import { getIconDef } from "@/marks/icons";
import { MemberAvatar } from "@/marks/MemberAvatar";
import { SonarRings } from "@/navigate/arrow/SonarRings";
import { PhotoButton } from "@/pins/photo/PhotoButton";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import type { M3Colors } from "@/theme/types";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { FaIcon } from "@/ui/icons/FaIcon";
import { ShrinkingText } from "@/ui/text/ShrinkingText";
import { Text } from "@/ui/text/Text";

const PHOTO_SIZE = 180;
const SQUARE_RADIUS = 32;
const SONAR_SIZE = 190;
/**
 * Used for the title's box and for the room its text may fill; the two must agree, or the text
 * would shrink too early or too late.
 */
const TITLE_WIDTH = 300;
const CONFIRM = { duration: 520, easing: Easing.out(Easing.cubic) };
const REVERSE = { duration: 300, easing: Easing.out(Easing.cubic) };

interface Props {
  pinCategory: string;
  photoUri: string | null;
  /** Photo of a rally member. */
  avatarUri: string | null;
  /** Glyph of a rally member, shown without a photo. */
  avatarIcon?: string | undefined;
  categoryColors: { bg: string; fg: string };
  colors: M3Colors;
  /** The arrival sequence runs, with pulsing sonar rings. */
  active: boolean;
  /** The arrival is confirmed: the title replaces the rings. */
  confident: boolean;
  /** Without it the photo button is hidden. */
  onTakePhoto?: (() => void) | null;
  /**
   * The discard button needs both this callback and canDiscard.
   */
  onDiscardPhoto?: () => void;
  onViewPhoto?: () => void;
  canDiscard?: boolean;
  scale?: number;
}

/** The target's picture, with a button to photograph the place. */
export function ArrivalContent({
  photoUri,
  colors,
  active,
  confident,
  onTakePhoto,
  onDiscardPhoto,
  canDiscard = false,
  scale = 1,
  ...picture
}: Props) {
  const t = useT();
  // Starts at 0 even if the arrival is already confirmed on mount, so the change is still
  // animated.
  const resolve = useSharedValue(0);
  // Each change animates from the current value, so a confirmation withdrawn halfway turns back
  // without a jump.
  useEffect(() => {
    resolve.set(withTiming(confident ? 1 : 0, confident ? CONFIRM : REVERSE));
  }, [confident, resolve]);
  // The opacities of rings and title add up to 1, which makes a cross-fade: at 0.25 the rings have
  // 0.75 and the title 0.25.
  const rings = useAnimatedStyle(() => ({ opacity: 1 - resolve.get() }));
  const title = useAnimatedStyle(() => ({ opacity: resolve.get() }));
  // The radius goes from half the picture's size to the square's: 90 at 0, 90 + 0.5 * (32 - 90) =
  // 61 halfway, and 32 at 1.
  const corners = useAnimatedStyle(() => ({
    borderRadius: PHOTO_SIZE / 2 + resolve.get() * (SQUARE_RADIUS - PHOTO_SIZE / 2),
  }));
  // While inactive, "untouched" overrides the column's "box-none", so the buttons cannot be tapped
  // during the fade-out. The rings never take touches, as their layer shares the picture's area.
  return (
    <View style={[styles.column, !active && styles.untouched, { transform: [{ scale }] }]}>
      <View style={styles.spacer} />
      <View>
        <Animated.View style={[StyleSheet.absoluteFill, styles.untouched, rings]}>
          <SonarRings active={active} color={colors.primary} size={SONAR_SIZE} />
        </Animated.View>
        <Picture {...picture} photoUri={photoUri} colors={colors} corners={corners} />
      </View>
      <Animated.View style={[styles.title, title]}>
        <ShrinkingText
          room={TITLE_WIDTH}
          minimumFontScale={0.5}
          style={[styles.titleText, { color: colors.onSurface }]}
        >
          {t("arrival.youveArrived")}
        </ShrinkingText>
      </Animated.View>
      {onTakePhoto && (
        <OutlinedButton
          icon="camera"
          label={t(photoUri ? "arrival.updatePhoto" : "arrival.takePhoto")}
          color={colors.primary}
          height={48}
          fontFamily={Fonts.semiBold}
          onPress={onTakePhoto}
          style={styles.photoButton}
        />
      )}
      {canDiscard && onDiscardPhoto && (
        <Pressable
          role="button"
          onPress={() => {
            // A plain Pressable gives no haptic feedback, so it is triggered by hand before the
            // callback.
            hapticTabSwitch();
            onDiscardPhoto();
          }}
          style={({ pressed }) => [styles.discard, pressed && styles.pressed]}
        >
          <Text style={[styles.discardText, { color: colors.onSurfaceVariant }]}>
            {t("arrival.discardPhoto")}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * Matches the props that the parent gathers in its rest object. The photo and the colors are
 * passed separately, because the parent needs them too.
 */
interface PictureProps extends Pick<
  Props,
  | "pinCategory"
  | "photoUri"
  | "avatarUri"
  | "avatarIcon"
  | "categoryColors"
  | "colors"
  | "onViewPhoto"
> {
  /** Animated corner radius of the picture. */
  corners: ReturnType<typeof useAnimatedStyle<{ borderRadius: number }>>;
}

/**
 * Chooses one of three pictures: a member's avatar, the category's icon, or the photo of the place
 * as a button.
 */
function Picture(props: PictureProps) {
  const { pinCategory, photoUri, avatarUri, avatarIcon, categoryColors, colors, corners } = props;
  // Tested first, so a member's avatar wins even if there is a photo of the place. The avatar
  // itself gets radius 0, because the clipping wrapper rounds it with the animated corners.
  if (avatarUri || avatarIcon) {
    return (
      <Animated.View style={[styles.picture, styles.clipped, corners]}>
        <MemberAvatar
          photo={avatarUri}
          icon={avatarIcon}
          size={PHOTO_SIZE}
          colors={colors}
          radius={0}
        />
      </Animated.View>
    );
  }
  // Null and an empty string are treated alike, so the photo button below is only built with a
  // usable URI.
  if (!photoUri) {
    return (
      <Animated.View style={[styles.picture, { backgroundColor: categoryColors.bg }, corners]}>
        <FaIcon name={getIconDef(pinCategory).faName} size={56} color={categoryColors.fg} solid />
      </Animated.View>
    );
  }
  // The animated corners go to the image through imageStyle, without a wrapper as in the other two
  // cases. A tap does nothing if no onViewPhoto was given.
  return (
    <PhotoButton
      photoUri={photoUri}
      category={pinCategory}
      size={PHOTO_SIZE}
      borderRadius={PHOTO_SIZE / 2}
      imageStyle={corners}
      onPress={() => props.onViewPhoto?.()}
      style={styles.photo}
    />
  );
}

/**
 * The title keeps its fixed height while it is transparent, so the buttons below do not move when
 * it fades in.
 */
const styles = StyleSheet.create({
  column: { alignItems: "center", pointerEvents: "box-none" },
  untouched: { pointerEvents: "none" },
  spacer: { height: 150, pointerEvents: "none" },
  picture: {
    width: PHOTO_SIZE,
    height: PHOTO_SIZE,
    alignItems: "center",
    justifyContent: "center",
  },
  clipped: { overflow: "hidden" },
  photo: { borderRadius: SQUARE_RADIUS },
  title: { width: TITLE_WIDTH, height: 34, marginTop: 48, pointerEvents: "none" },
  titleText: { fontFamily: Fonts.semiBold, fontSize: 28, lineHeight: 34, textAlign: "center" },
  photoButton: { marginTop: 20 },
  discard: { marginTop: 24, paddingVertical: 8, paddingHorizontal: 16 },
  discardText: { fontFamily: Fonts.semiBold, fontSize: 13, letterSpacing: 0.3 },
  pressed: { opacity: 0.6 },
});
