/**
 * Runs operations one after another. What is read while something is being written would look like a
 * change made here.
 */
export function createTurns(first: Promise<unknown>) {
  let last = first;
  return function inTurn<T>(operation: () => Promise<T>): Promise<T> {
    const result = last.then(operation);
    last = result.catch(() => {});
    return result;
  };
}
