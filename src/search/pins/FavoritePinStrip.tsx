import { useRef } from "react";
import { ScrollView, type ScrollViewInstance, StyleSheet, type ViewStyle } from "react-native";
import Animated, { FadeIn, FadeOut } from "react-native-reanimated";
import { IS_RTL } from "@/i18n/direction";
import { BAR_SIDE, BELOW_BAR, STRIP_SHADOW_PAD } from "@/search/layout";
import { type Place, pinPlace } from "@/search/place/place";
import { useDistanceTo } from "@/search/place/useDistanceTo";
import type { Pin } from "@/store/types";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { FavoritePinChip } from "./FavoritePinChip";

interface Props {
  pins: readonly Pin[];
  /** Something stands beside the strip's end, to which it may reach. */
  isCutShort: boolean;
  style: ViewStyle;
  /** With the room for the shadows. */
  onHeight: (height: number) => void;
  onPress: (place: Place) => void;
}

/** The user's favourites side by side; the first stands where reading begins. */
export function FavoritePinStrip({ pins, isCutShort, style, onHeight, onPress }: Props) {
  const distanceTo = useDistanceTo();
  const scroll = useRef<ScrollViewInstance>(null);
  const end = isCutShort ? 0 : BAR_SIDE;
  const [paddingLeft, paddingRight] = IS_RTL ? [end, BAR_SIDE] : [BAR_SIDE, end];
  return (
    <Animated.View
      entering={FadeIn}
      exiting={FadeOut}
      pointerEvents="box-none"
      onLayout={({ nativeEvent }) => onHeight(Math.ceil(nativeEvent.layout.height))}
      style={[styles.strip, style]}
    >
      <LeftToRight style={styles.open}>
        <ScrollView
          ref={scroll}
          horizontal
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          onContentSizeChange={() => {
            if (IS_RTL) scroll.current?.scrollToEnd({ animated: false });
          }}
          style={styles.open}
          contentContainerStyle={[styles.open, styles.chips, { paddingLeft, paddingRight }]}
        >
          {(IS_RTL ? pins.toReversed() : pins).map((pin) => (
            <FavoritePinChip
              key={pin.id}
              pin={pin}
              distance={distanceTo(pin)?.distance}
              onPress={() => onPress(pinPlace(pin))}
            />
          ))}
        </ScrollView>
      </LeftToRight>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  /** Between the chips the map can be moved. */
  open: { pointerEvents: "box-none" },
  strip: { position: "absolute" },
  chips: { gap: BELOW_BAR, alignItems: "flex-start", paddingVertical: STRIP_SHADOW_PAD },
});
