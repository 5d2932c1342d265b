/**
 * Runs one pass at a time. Whatever is asked for during a pass becomes one more after it, forced if
 * any of them was, also when the pass before it failed. Resolves when nothing more is asked;
 * rejects with the last failure.
 */
export function serialPasses(pass: (forced: boolean) => Promise<void>) {
  let asked: boolean | null = null;
  let running: Promise<void> | null = null;

  async function runAll(): Promise<void> {
    let failure: { error: unknown } | null = null;
    while (asked !== null) {
      const forced = asked;
      asked = null;
      try {
        await pass(forced);
      } catch (error) {
        failure = { error };
      }
    }
    running = null;
    if (failure) throw failure.error;
  }

  return (forced = false): Promise<void> => {
    asked = asked === true || forced;
    return (running ??= runAll());
  };
}
