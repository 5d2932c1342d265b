import type { Push } from "./types";

export type * from "./types";

/** Push messages can't wake a closed web page. */
export const readPushToken: Push["readPushToken"] = async () => null;
export const onPushTokenChange: Push["onPushTokenChange"] = () => () => {};
export const definePushTask: Push["definePushTask"] = () => {};
