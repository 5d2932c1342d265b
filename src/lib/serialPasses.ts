/**
 * Runs one pass at a time. All calls during a pass are merged into one more pass after it. The promise
 * settles after the last pass and rejects with the last error.
 */
export function serialPasses(pass: () => Promise<void>) {
  let isAsked = false;
  let running: Promise<void> | null = null;

  async function runAll(): Promise<void> {
    let failure: { error: unknown } | null = null;
    while (isAsked) {
      isAsked = false;
      try {
        await pass();
      } catch (error) {
        failure = { error };
      }
    }
    running = null;
    if (failure) throw failure.error;
  }

  return (): Promise<void> => {
    isAsked = true;
    return (running ??= runAll());
  };
}
