/** How often a following map moves on; its camera glides from one step to the next. */
export const FOLLOW_TICK_MS = 250;

const listeners = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

/**
 * The one clock of all that moves a following map. What changes within one tick is drawn in one
 * render: user, zoom and bearing together cost four a second.
 */
export function onFollowTick(listener: () => void): () => void {
  const own = () => listener();
  listeners.add(own);
  timer ??= setInterval(() => {
    for (const tell of listeners) tell();
  }, FOLLOW_TICK_MS);
  return () => {
    listeners.delete(own);
    if (listeners.size > 0) return;
    clearInterval(timer);
    timer = undefined;
  };
}
