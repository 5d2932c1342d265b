import { useEffect } from "react";
import { Pressable, StyleSheet, useWindowDimensions, View } from "react-native";
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { useT } from "@/i18n";
import { getIconColors, getIconDef } from "@/marks/icons";
import { MemberAvatar } from "@/marks/MemberAvatar";
import { SonarRings } from "@/navigate/arrow/SonarRings";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import { ViewablePhoto } from "@/pins/photo/ViewablePhoto";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { FaIcon } from "@/ui/icons/FaIcon";
import { ShrinkingText } from "@/ui/text/ShrinkingText";
import { Text } from "@/ui/text/Text";
import { arrivalScale, placeLook } from "./arrivalFade";
import { useArrival } from "./ArrivalProvider";

const PHOTO_SIZE = 180;
const SQUARE_RADIUS = 32;
const SONAR = { size: 190, stroke: 5, expand: 0.9 };
const SONAR_CYCLE_MS = 3000;
const TITLE_WIDTH = 300;
const RESOLVE = { duration: 520, easing: Easing.out(Easing.cubic) };
const DISSOLVE = { duration: 300, easing: Easing.out(Easing.cubic) };

/** The arrival content: the target's picture in place of the arrow. */
export function ArrivalContent({ target }: { target: NavigationTarget }) {
  const { isShown } = useArrival();
  return isShown && <Place target={target} />;
}

function Place({ target }: { target: NavigationTarget }) {
  const t = useT();
  const colors = useM3Colors();
  const { isActive, isConfident, progress, photo } = useArrival();
  const { take, discard, canDiscard } = photo;
  const scale = arrivalScale(useWindowDimensions().height);
  const cycleMs = useSharedValue(SONAR_CYCLE_MS);
  const duty = useSharedValue(1);
  const resolve = useSharedValue(0);
  useEffect(() => {
    resolve.set(withTiming(isConfident ? 1 : 0, isConfident ? RESOLVE : DISSOLVE));
  }, [isConfident, resolve]);

  const rise = useAnimatedStyle(() => {
    const look = placeLook(progress.get());
    return { opacity: look.opacity, transform: [{ scale: look.scale * scale }] };
  });
  const rings = useAnimatedStyle(() => ({ opacity: 1 - resolve.get() }));
  const title = useAnimatedStyle(() => ({ opacity: resolve.get() }));
  return (
    <Animated.View pointerEvents={isActive ? "box-none" : "none"} style={[styles.column, rise]}>
      <View style={styles.spacer} />
      <View>
        <Animated.View style={[StyleSheet.absoluteFill, styles.untouched, rings]}>
          <SonarRings
            {...SONAR}
            active={isActive}
            color={colors.primary}
            cycleMs={cycleMs}
            duty={duty}
          />
        </Animated.View>
        <Picture target={target} resolve={resolve} />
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
      {take && (
        <OutlinedButton
          icon="camera"
          label={t(target.photoUri ? "arrival.updatePhoto" : "arrival.takePhoto")}
          color={colors.primary}
          height={48}
          fontFamily={Fonts.semiBold}
          onPress={() => void take()}
          style={styles.photoButton}
        />
      )}
      {canDiscard && (
        <Pressable
          role="button"
          onPress={() => {
            hapticTabSwitch();
            discard();
          }}
          style={({ pressed }) => [styles.discard, pressed && styles.pressed]}
        >
          <Text style={[styles.discardText, { color: colors.onSurfaceVariant }]}>
            {t("arrival.discardPhoto")}
          </Text>
        </Pressable>
      )}
    </Animated.View>
  );
}

/** Round at first; square once the arrival is confident. */
function Picture({ target, resolve }: { target: NavigationTarget; resolve: SharedValue<number> }) {
  const colors = useM3Colors();
  const { photoUri, category, member } = target;
  const { bg, fg } = getIconColors(category, colors);
  const corners = useAnimatedStyle(() => ({
    borderRadius: PHOTO_SIZE / 2 + resolve.get() * (SQUARE_RADIUS - PHOTO_SIZE / 2),
  }));
  if (member) {
    return (
      <Animated.View style={[styles.picture, styles.clipped, corners]}>
        <MemberAvatar {...member} size={PHOTO_SIZE} colors={colors} radius={0} />
      </Animated.View>
    );
  }
  if (!photoUri) {
    return (
      <Animated.View style={[styles.picture, { backgroundColor: bg }, corners]}>
        <FaIcon name={getIconDef(category).faName} size={56} color={fg} solid />
      </Animated.View>
    );
  }
  return (
    <ViewablePhoto
      photoUri={photoUri}
      category={category}
      size={PHOTO_SIZE}
      borderRadius={PHOTO_SIZE / 2}
      imageStyle={corners}
      style={styles.photo}
    />
  );
}

const styles = StyleSheet.create({
  column: { position: "absolute", alignItems: "center" },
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
