import {
  Image,
  type ImageSourcePropType,
  StyleSheet,
  useWindowDimensions,
  View,
} from "react-native";

const TILE_PX = 172;
const CARBON_TEXTURE_OPACITY = 0.45;

/** Tiles a theme's texture over the whole window. */
export function CarbonTexture({ source }: { source: ImageSourcePropType }) {
  const { width, height } = useWindowDimensions();
  // One extra column and row cover the remainder at the right and bottom edges.
  const columns = Math.ceil(width / TILE_PX) + 1;
  const rows = Math.ceil(height / TILE_PX) + 1;
  return (
    <View style={[StyleSheet.absoluteFill, styles.frame]} aria-hidden>
      <View style={[styles.tiles, { width: columns * TILE_PX, height: rows * TILE_PX }]}>
        {Array.from({ length: columns * rows }, (_, index) => (
          <Image key={index} source={source} resizeMode="cover" style={styles.tile} />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: "hidden", pointerEvents: "none" },
  tiles: { flexDirection: "row", flexWrap: "wrap" },
  tile: { width: TILE_PX, height: TILE_PX, opacity: CARBON_TEXTURE_OPACITY },
});
