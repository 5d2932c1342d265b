import { readFileSync } from "node:fs";
import { SourceMap } from "node:module";

const MOST_PLACES = 8;

/** Returns a function that maps a stack trace of the bundle to lines of the app's sources. */
export function createStackMapper(bundleFile: string): (stack: string) => string[] {
  let map: SourceMap | null = null;
  return (stack) => {
    map ??= new SourceMap(JSON.parse(readFileSync(`${bundleFile}.map`, "utf8")));
    const places = new Set<string>();
    for (const [, line, column] of stack.matchAll(/\bbundle:(\d+):(\d+)/g)) {
      const origin = map.findOrigin(Number(line), Number(column));
      if (!("fileName" in origin)) continue;
      const isOurs = !/\/(react-native|react|expo)\//.test(origin.fileName);
      if (isOurs) places.add(`${origin.fileName.replace(/^\//, "")}:${origin.lineNumber}`);
    }
    // Of worklets only the name is known, such as "FabMenuItemTsx1".
    for (const [, name] of stack.matchAll(/at (?:Object\.)?(?!\w*reactNative)(\w+Tsx?\d+)/g)) {
      places.add(`worklet ${name}`);
    }
    return [...places].slice(0, MOST_PLACES);
  };
}
