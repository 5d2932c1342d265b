/** Starts something with what a promise brings, unless it is stopped before. Returns the stop. */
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
