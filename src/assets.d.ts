// Expo writes a file with this line when it first runs: a fresh checkout has the same types.
/// <reference types="expo/types" />

declare module "*.png" {
  const source: import("react-native").ImageSourcePropType;
  export default source;
}

declare module "*.ttf" {
  const source: number;
  export default source;
}

declare module "*.woff2" {
  const source: number;
  export default source;
}
