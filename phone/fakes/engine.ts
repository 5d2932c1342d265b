import vm from "node:vm";

/** Built-ins of Node that Hermes lacks, the JavaScript engine of React Native 0.88. */
const LACKING = {
  globalThis: `Atomics AsyncDisposableStack DisposableStack Float16Array SharedArrayBuffer
    SuppressedError WebAssembly`,
  Array: "fromAsync",
  "Array.prototype": "toSorted",
  "ArrayBuffer.prototype": "maxByteLength resizable resize transfer transferToFixedLength",
  "DataView.prototype": "getFloat16 setFloat16",
  Intl: `DisplayNames DurationFormat ListFormat Locale PluralRules RelativeTimeFormat Segmenter
    supportedValuesOf`,
  JSON: "isRawJSON rawJSON",
  Math: "f16round",
  RegExp: "escape",
  Symbol: "asyncDispose dispose",
  "Object.getPrototypeOf(Uint8Array.prototype)": "toReversed toSorted with",
};

/** Both engines have these, though they aren't part of the language. */
const SHARED = ["TextEncoder", "TextDecoder", "atob", "btoa"];

const ofLanguage = new Set<string>([
  ...vm.runInNewContext("Object.getOwnPropertyNames(globalThis)"),
  ...SHARED,
]);

/** Leaves a global object only what the phone's engine has. Node itself keeps copies of the rest. */
export function removeBuiltIns(world: typeof globalThis): void {
  for (const name of Object.getOwnPropertyNames(world)) {
    if (!ofLanguage.has(name)) Reflect.deleteProperty(world, name);
  }
  for (const [owner, names] of Object.entries(LACKING)) {
    const target = world.eval(owner);
    for (const name of names.split(/\s+/)) Reflect.deleteProperty(target, name);
  }
}
