/** Period in which a following map moves on; its camera animates from one step to the next. */
export const FOLLOW_TICK_MS = 250;

const listeners = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

/**
 * Calls the listener on every tick, until the returned function is called. All listeners share one
 * timer, so that React renders their changes together, four times a second.
 */
export function onFollowTick(listener: () => void): () => void {
  const own = () => listener();
  listeners.add(own);
  timer ??= setInterval(() => {
    for (const call of listeners) call();
  }, FOLLOW_TICK_MS);
  return () => {
    listeners.delete(own);
    if (listeners.size > 0) return;
    clearInterval(timer);
    timer = undefined;
  };
}
