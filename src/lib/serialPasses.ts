/**
 * Runs one pass at a time. All calls during a pass are merged into one more pass after it, which is
 * forced if one of them was. The promise settles after the last pass and rejects with the last error.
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
