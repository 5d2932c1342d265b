import type { ModalFocus } from "./types";

/** On a phone a window holds the focus by itself and the back button closes it. */
export const holdFocus: ModalFocus["holdFocus"] = () => () => {};
