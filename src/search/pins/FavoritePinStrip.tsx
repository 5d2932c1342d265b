import { useRef } from "react";
import { ScrollView, type ScrollViewInstance, StyleSheet, type ViewStyle } from "react-native";
import Animated, { FadeIn, FadeOut } from "react-native-reanimated";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { IS_RTL } from "@/i18n/direction";
import { FAVORITE_STRIP_SHADOW_PAD } from "@/search/layout";
import type { Pin } from "@/store/types";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { useUnits } from "@/ui/useUnits";
import { FavoritePinChip } from "./FavoritePinChip";

interface Props {
  pins: readonly Pin[];
  userLocation: LatLng | null;
  onPress: (pin: Pin) => void;
  /** Space between the chips, before the first and after the last one, in px. */
  gap: number;
  edgeInset: number;
  trailingInset: number;
  style: ViewStyle;
  /** Called with the height, which includes `FAVORITE_STRIP_SHADOW_PAD` twice. */
  onHeight?: (height: number) => void;
}

/** The favourite pins in a row that scrolls sideways. */
export function FavoritePinStrip(props: Props) {
  const { pins, userLocation, gap, edgeInset, trailingInset } = props;
  const units = useUnits();
  const scroll = useRef<ScrollViewInstance>(null);
  const [paddingLeft, paddingRight] = IS_RTL
    ? [trailingInset, edgeInset]
    : [edgeInset, trailingInset];
  return (
    <Animated.View
      entering={FadeIn}
      exiting={FadeOut}
      pointerEvents="box-none"
      onLayout={({ nativeEvent }) => props.onHeight?.(Math.ceil(nativeEvent.layout.height))}
      style={[styles.strip, props.style]}
    >
      {/* In right-to-left languages the chips are reversed, and the strip starts at its right end. */}
      <LeftToRight style={styles.passThrough}>
        <ScrollView
          ref={scroll}
          horizontal
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          onContentSizeChange={() => {
            if (IS_RTL) scroll.current?.scrollToEnd({ animated: false });
          }}
          style={styles.passThrough}
          contentContainerStyle={[
            styles.passThrough,
            styles.chips,
            { gap, paddingLeft, paddingRight },
          ]}
        >
          {(IS_RTL ? pins.toReversed() : pins).map((pin) => (
            <FavoritePinChip
              key={pin.id}
              pin={pin}
              distance={
                userLocation ? units.distanceParts(distanceBetween(userLocation, pin)) : undefined
              }
              onPress={props.onPress}
            />
          ))}
        </ScrollView>
      </LeftToRight>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // The map can be moved between the chips.
  passThrough: { pointerEvents: "box-none" },
  strip: { position: "absolute" },
  chips: { alignItems: "flex-start", paddingVertical: FAVORITE_STRIP_SHADOW_PAD },
});
