/**
 * Calls `start` with the value of the promise, unless it is stopped before. Returns a function that
 * stops it at any time.
 */
export function startAfter<T>(ready: Promise<T>, start: (value: T) => () => void): () => void {
  let isStopped = false;
  let stop = () => {};
  void ready.then((value) => {
    if (!isStopped) stop = start(value);
  });
  return () => {
    isStopped = true;
    stop();
  };
}
