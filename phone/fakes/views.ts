// The views that React Native creates. Nothing is laid out: each is as large as the screen.
import { after } from "./clock.ts";
import { attempt } from "./problems.ts";

export interface View {
  tag: number;
  viewName: string;
  props: Record<string, unknown>;
  /** React's handle for events. */
  instance: unknown;
  children: readonly View[];
}

export const SCREEN = { x: 0, y: 0, width: 360, height: 800 };
export const INSETS = { top: 24, right: 0, bottom: 24, left: 0 };
export const SAFE_AREA = {
  insets: INSETS,
  frame: SCREEN,
  verticalCornerAdaptedInsets: INSETS,
  horizontalCornerAdaptedInsets: INSETS,
};

/** The uppermost views of each window. */
const windows = new Map<number, readonly View[]>();
/** React's handle of the view around each mounted one, by its tag. */
const parents = new Map<number, unknown>();
/** Props changed by animations, by the view's tag. */
const animated = new Map<number, Record<string, unknown>>();

type Handler = (instance: unknown, event: string, payload: object) => void;
let handler: Handler = () => {};
let isFingerEvent = false;

export function send(view: View, event: string, payload: object = {}): void {
  attempt(() => handler(view.instance, event, { target: view.tag, ...payload }));
}

/** React handles touches at once and other events when it has time. */
export function sendTouch(view: View, event: string, payload: object): void {
  isFingerEvent = true;
  send(view, event, payload);
  isFingerEvent = false;
}

export const isDialog = ({ viewName }: View) => viewName.endsWith("ModalHostView");
export const isMap = ({ viewName }: View) => viewName.endsWith("MapView");

/** Sends the events that a new view gets. */
function sendFirstEvents(view: View, parent?: View) {
  if (!parents.has(view.tag)) {
    parents.set(view.tag, parent?.instance);
    if (view.props.onLayout) send(view, "topLayout", { layout: SCREEN });
    if (view.viewName === "RNCSafeAreaProvider") send(view, "topInsetsChange", SAFE_AREA);
    if (isDialog(view)) send(view, "topShow");
    if (isMap(view)) {
      send(view, "topDidFinishLoadingStyle");
      send(view, "topDidFinishRenderingMapFully");
    }
    if (view.props.onLoad) send(view, "topLoad", { source: { width: 100, height: 100, url: "" } });
  }
  for (const child of view.children) sendFirstEvents(child, view);
}

export const parentOf = ({ tag }: View) => parents.get(tag);

export function animate(tag: number, props: Record<string, unknown>): void {
  animated.set(tag, { ...animated.get(tag), ...props });
}

export const closeViews = (root: number) => void windows.delete(root);

function* shownIn(views: readonly View[]): Generator<View> {
  for (const view of views) {
    const { display = view.props.display } = animated.get(view.tag) ?? {};
    const isBehind = view.viewName === "RNSScreen" && view.props.activityState === 0;
    if (isBehind || display === "none") continue;
    yield view;
    // Of screens in a stack, the last one hides the others.
    const isStack = view.viewName === "RNSScreenStack";
    yield* shownIn(isStack ? view.children.slice(-1) : view.children);
  }
}

/** What people can reach, the uppermost last: a dialog keeps them from all that is behind it. */
export function viewsInSight(): View[] {
  const shown = [...shownIn([...windows.values()].flat())];
  const dialog = shown.findLast(isDialog);
  return dialog ? [...shownIn([dialog])] : shown;
}

export function textOf(view: View): string {
  if (view.viewName === "RCTRawText") return String(view.props.text ?? "");
  return view.children.map(textOf).join("");
}

/** Views never change: React Native makes new ones in their place. */
const changed = (view: View, props: object, children = view.children): View => ({
  ...view,
  props: { ...view.props, ...props },
  children: [...children],
});

let isScrollBlocked = false;
/** Whether the view that responds to the current touch keeps scroll views from taking it. */
export const areScrollViewsBlocked = () => isScrollBlocked;

/** React Native's interface to the views. */
export const uiManager = {
  unstable_DefaultEventPriority: 32,
  unstable_DiscreteEventPriority: 2,
  unstable_ContinuousEventPriority: 8,
  unstable_IdleEventPriority: 268435456,
  unstable_getCurrentEventPriority: () => (isFingerEvent ? 2 : 32),
  createNode: (
    tag: number,
    viewName: string,
    _root: number,
    props: Record<string, unknown> | null,
    instance: unknown,
  ) => ({
    tag,
    viewName,
    props: props ?? {},
    instance,
    children: [],
    // Marks a native object for the worklets package, which copies others.
    REANIMATED_MAGIC_KEY: true,
  }),
  cloneNodeWithNewProps: (view: View, props: object) => changed(view, props),
  // React adds the new children one by one.
  cloneNodeWithNewChildren: (view: View) => changed(view, {}, []),
  cloneNodeWithNewChildrenAndProps: (view: View, props: object) => changed(view, props, []),
  appendChild(parent: { children: View[] }, child: View) {
    parent.children.push(child);
    return parent;
  },
  createChildSet: () => [],
  appendChildToSet: (set: View[], child: View) => void set.push(child),
  completeRoot(root: number, views: readonly View[]) {
    windows.set(root, views);
    after(16, () => views.forEach((view) => sendFirstEvents(view)));
  },
  registerEventHandler: (given: Handler) => void (handler = given),
  measure: (_view: View, report: (...box: number[]) => void) =>
    report(0, 0, SCREEN.width, SCREEN.height, 0, 0),
  measureInWindow: (_view: View, report: (...box: number[]) => void) =>
    report(0, 0, SCREEN.width, SCREEN.height),
  dispatchCommand() {},
  setIsJSResponder(_view: View, isResponder: boolean, blocksScrollViews: boolean) {
    isScrollBlocked = isResponder && blocksScrollViews;
  },
};
