import type { Page } from "@playwright/test";

/** The parts of the renderer's tree that tell which components have drawn. */
interface Fiber {
  flags: number;
  memoizedProps: object | null;
  alternate: Fiber | null;
  child: Fiber | null;
  sibling: Fiber | null;
}

declare global {
  interface Window {
    draws: string[];
  }
}

/**
 * Lists every component that is drawn again: a pin's row by the pin's name, any other by "". It
 * listens where the renderer reports to developer tools, so call it before the page is opened.
 */
export async function watchDraws(page: Page): Promise<{ take: () => Promise<string[]> }> {
  await page.addInitScript(() => {
    const PERFORMED_WORK = 1;
    window.draws = [];

    function visit(fiber: Fiber, before: Fiber): void {
      if (fiber.flags & PERFORMED_WORK) {
        const props = fiber.memoizedProps as { pin?: { name: string }; belowId?: unknown } | null;
        window.draws.push(props?.pin && "belowId" in props ? props.pin.name : "");
      }
      // An unchanged child is the same record: nothing below it has drawn.
      if (fiber.child === before.child) return;
      for (let child = fiber.child; child; child = child.sibling) {
        if (child.alternate) visit(child, child.alternate);
      }
    }

    Object.assign(window, {
      __REACT_DEVTOOLS_GLOBAL_HOOK__: {
        supportsFiber: true,
        inject: () => 1,
        onCommitFiberRoot(_renderer: number, { current }: { current: Fiber }) {
          if (current.alternate) visit(current, current.alternate);
        },
        onCommitFiberUnmount() {},
      },
    });
  });
  return { take: () => page.evaluate(() => window.draws.splice(0)) };
}
