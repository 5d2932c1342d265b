import type { HintProps } from "./types";

/** Views hand no description on to the browser, so it is written to their element. */
export const hintProps: HintProps = (hint) =>
  hint
    ? {
        ref(view) {
          if (view instanceof HTMLElement) view.setAttribute("aria-description", hint);
        },
      }
    : {};
