import type { HintProps } from "./types";

/** Views don't pass a description on to the browser, so it is set on their element. */
export const hintProps: HintProps = (hint) =>
  hint
    ? {
        ref(view) {
          if (view instanceof HTMLElement) view.setAttribute("aria-description", hint);
        },
      }
    : {};
