// The native half of Reanimated and react-native-worklets: animations run in a world of their own,
// with its own global object. Values travel between the worlds as references, which tell how to
// rebuild the value in the world that wants it.
import vm from "node:vm";
import { after, time } from "./clock.ts";
import { removeBuiltIns } from "./engine.ts";
import { animate } from "./views.ts";

type Reference = object | undefined;
type Fn = (...values: unknown[]) => unknown;
/** A global object, with functions that the worklets package adds to it. */
type World = typeof globalThis & {
  __valueUnpacker: Fn;
  __remoteFunctionUnpacker: Fn;
  __shareableHostUnpacker: Fn;
  __shareableGuestUnpacker: Fn;
  __synchronizableUnpacker: Fn;
};

const app = globalThis as World;
const animations: World = vm.runInContext("globalThis", vm.createContext());

const rebuilders = new WeakMap<object, (world: World) => unknown>();

function refer(rebuildIn: (world: World) => unknown): object {
  const reference = { __serializableRef: true };
  rebuilders.set(reference, rebuildIn);
  return reference;
}

function rebuild(reference: Reference, world: World): unknown {
  if (reference === undefined) return undefined;
  const rebuildIn = rebuilders.get(reference);
  if (!rebuildIn) throw new Error(`[Worklets] This can't travel between the worlds: ${reference}`);
  return rebuildIn(world);
}

const plain = (value: unknown) => refer(() => value);

function list(references: readonly Reference[]) {
  const items = [...references];
  return refer((world) => world.Array.from(items, (item) => rebuild(item, world)));
}

function object(references: Record<string, Reference>) {
  const parts: [string, Reference][] = [];
  // Also what it inherits.
  for (const name in references) parts.push([name, references[name]]);
  return refer((world) =>
    world.Object.fromEntries(parts.map(([name, part]) => [name, rebuild(part, world)])),
  );
}

function worklet(references: Record<string, Reference>) {
  const parts = object(references);
  /** What a worklet captures never changes, and rebuilding it takes long. */
  const rebuilt = new Map<World, unknown>();
  return refer((world) => {
    if (!rebuilt.has(world)) {
      rebuilt.set(world, world.__valueUnpacker(rebuild(parts, world), "Worklet"));
    }
    return rebuilt.get(world);
  });
}

/** The other world gets a stand-in, which it can only send back. */
function functionOf(home: World, fn: Fn, name: string) {
  const reference = refer((world) => {
    if (world === home) return fn;
    const standIn = world.__remoteFunctionUnpacker(name || fn.name) as object;
    rebuilders.set(standIn, (other) => rebuild(reference, other));
    return standIn;
  });
  return reference;
}

/** A value that lives among the animations; the app gets a way to reach it. */
function shared(initial: Reference, decorateHost: Reference, decorateGuest: Reference) {
  let host: unknown;
  const reference = refer((world) => {
    if (world === app) {
      return app.__shareableGuestUnpacker(2, reference, rebuild(decorateGuest, app));
    }
    const create = () =>
      world.__shareableHostUnpacker(rebuild(initial, world), rebuild(decorateHost, world));
    return (host ??= create());
  });
  return reference;
}

/** Numbers and booleans that both worlds read and write. */
const cells = new WeakMap<object, unknown>();
function cell(initial: unknown) {
  const reference = refer((world) => world.__synchronizableUnpacker(reference, true));
  cells.set(reference, initial);
  return reference;
}

const workletsModuleOf = (home: World) => ({
  loadUnpackersWithCode(...texts: string[]) {
    // Each comes with its place and its source map.
    for (let i = 0; i < texts.length; i += 3) animations.eval(`(${texts[i]}\n)()`);
  },
  createSerializableString: plain,
  createSerializableNumber: plain,
  createSerializableBoolean: plain,
  createSerializableBigInt: plain,
  createSerializableHostObject: plain,
  createSerializableUndefined: () => plain(undefined),
  createSerializableNull: () => plain(null),
  createSerializableArray: list,
  createSerializableObject: object,
  createSerializableWorklet: worklet,
  createSerializableLEGACY(value: Record<string, Reference>) {
    if (Object(value) !== value) return plain(value);
    return "__workletHash" in value ? worklet(value) : object(value);
  },
  createSerializableSet(values: Reference[]) {
    const items = list(values);
    return refer((world) => new world.Set(rebuild(items, world) as unknown[]));
  },
  createSerializableMap(keys: Reference[], values: Reference[]) {
    const entries = list(keys.map((key, i) => list([key, values[i]])));
    return refer((world) => new world.Map(rebuild(entries, world) as [unknown, unknown][]));
  },
  createSerializableRegExp: (source: string, flags: string) =>
    refer((world) => new world.RegExp(source, flags)),
  createSerializableNonWorkletFunction: (fn: Fn, name: string) => functionOf(home, fn, name),
  createShareable: (_id: number, initial: Reference, _now: boolean, ...decorate: Reference[]) =>
    shared(initial, decorate[0], decorate[1]),
  createSynchronizable: cell,
  synchronizableGetDirty: (reference: object) => cells.get(reference),
  synchronizableSetDirty: (reference: object, value: unknown) => void cells.set(reference, value),
  scheduleOnRN(job: Reference, values: Reference) {
    after(0, () => (rebuild(job, app) as Fn)(...((rebuild(values, app) as unknown[]) ?? [])));
  },
  scheduleOnUI(jobs: Reference, values: Reference) {
    const given = rebuild(values, animations) as unknown[][];
    for (const [i, job] of (rebuild(jobs, animations) as Fn[]).entries()) {
      after(0, () => void job(...given[i]!));
    }
  },
  runOnUISync(job: Reference) {
    return rebuild((rebuild(job, animations) as Fn)() as Reference, home);
  },
  setDynamicFeatureFlag() {},
  getStaticFeatureFlag: () => false,
  getUIRuntimeHolder: () => ({}),
  getUISchedulerHolder: () => ({}),
});

/** The change of a view's properties that an animation asks for. */
interface Update {
  shadowNodeWrapper: { tag: number };
  updates: Record<string, unknown>;
}

/** Functions of the animations' world that only ask for something to be done. */
const ORDERS = `__drainMicrotasks _dispatchCommand _maybeFlushUIUpdatesQueue _notifyAboutEnd
  _notifyAboutProgress _setGestureState _setGestureStateSync`;

/** Prepares the animations' world and gives the app the way there. */
export function installWorklets(): boolean {
  removeBuiltIns(animations);
  for (const name of ORDERS.split(/\s+/)) Object.assign(animations, { [name]() {} });
  const worklets = workletsModuleOf(animations);
  for (const [name, create] of Object.entries(worklets)) {
    if (name.startsWith("createSerializable")) Object.assign(animations, { [`_${name}`]: create });
  }
  Object.assign(animations, {
    global: animations,
    __DEV__: false,
    __RUNTIME_KIND: 2,
    __RUNTIME_NAME: "UI",
    _WORKLET: true,
    __workletsModuleProxy: worklets,
    performance: { now: time },
    HermesInternal: { enqueueJob: (job: () => void) => void Promise.resolve().then(job) },
    __nativeRequestAnimationFrame: (draw: Fn) => after(16, () => draw(time())),
    _getAnimationTimestamp: time,
    _toString: String,
    _updateProps: (changes: Update[]) =>
      changes.forEach(({ shadowNodeWrapper, updates }) => animate(shadowNodeWrapper.tag, updates)),
  });
  Object.assign(app, { __workletsModuleProxy: workletsModuleOf(app) });
  return true;
}

export function installReanimated(): boolean {
  let lastHandler = 0;
  const known = { registerEventHandler: () => (lastHandler += 1) };
  Object.assign(app, {
    _REANIMATED_IS_REDUCED_MOTION: false,
    // All other functions only ask for something to be done.
    __reanimatedModuleProxy: new Proxy(known, {
      get: (_, name) => Reflect.get(known, name) ?? (() => {}),
    }),
  });
  return true;
}
