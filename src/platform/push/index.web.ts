import type { Push } from "./types";

export type * from "./types";

/** A page is not woken: whoever has closed it gets nothing. */
export const readPushToken: Push["readPushToken"] = async () => null;
export const onPushTokenChange: Push["onPushTokenChange"] = () => () => {};
export const definePushTask: Push["definePushTask"] = () => {};
