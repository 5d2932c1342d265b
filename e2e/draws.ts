import type { Page } from "@playwright/test";

/** The fields of React's fibers that show which components have rendered. */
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
 * Records each component that renders: rows of pins by the pin's name, others as "". It uses
 * React's hook for developer tools, so it must be called before the page opens.
 */
export async function watchDraws(page: Page): Promise<{ take: () => Promise<string[]> }> {
  await page.addInitScript(() => {
    const PERFORMED_WORK = 1;
    window.draws = [];

    function visit(fiber: Fiber, before: Fiber): void {
      if (fiber.flags & PERFORMED_WORK) {
        const props = fiber.memoizedProps as { pin?: { name: string } } | null;
        // The row, or its texts alone.
        const isRow = props?.pin && ("belowId" in props || "actions" in props);
        window.draws.push(isRow ? props.pin!.name : "");
      }
      // If the child is the same object, nothing below it has rendered.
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
