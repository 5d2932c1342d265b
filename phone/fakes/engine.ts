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

/** Globals that Hermes has besides those of JavaScript itself. */
const EXTRAS = ["TextEncoder", "TextDecoder", "atob", "btoa"];

const KEPT = new Set<string>([
  ...vm.runInNewContext("Object.getOwnPropertyNames(globalThis)"),
  ...EXTRAS,
]);

/** Removes what Hermes lacks from a global object. Node's own modules keep copies. */
export function removeBuiltIns(runtime: typeof globalThis): void {
  for (const name of Object.getOwnPropertyNames(runtime)) {
    if (!KEPT.has(name)) Reflect.deleteProperty(runtime, name);
  }
  for (const [owner, names] of Object.entries(LACKING)) {
    const target = runtime.eval(owner);
    for (const name of names.split(/\s+/)) Reflect.deleteProperty(target, name);
  }
}
