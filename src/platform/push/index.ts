import {
  addPushTokenListener,
  getDevicePushTokenAsync,
  registerTaskAsync,
} from "expo-notifications";
import * as TaskManager from "expo-task-manager";
import type { Push } from "./types";

export type * from "./types";

/** Null if the build has no push service or the phone doesn't support one. */
export const readPushToken: Push["readPushToken"] = () =>
  getDevicePushTokenAsync().then(
    ({ data }) => (typeof data === "string" ? data : null),
    (error: Error) => {
      console.warn("[wake] no push token:", error.message);
      return null;
    },
  );

export const onPushTokenChange: Push["onPushTokenChange"] = (listener) => {
  const subscription = addPushTokenListener(({ data }) => {
    if (typeof data === "string") listener(data);
  });
  return () => subscription.remove();
};

export const definePushTask: Push["definePushTask"] = (task, onPush) => {
  TaskManager.defineTask(task, async ({ data, error }) => {
    if (error) console.warn("[wake] task error:", error.message);
    else await onPush(data);
  });
  registerTaskAsync(task).catch((error: Error) =>
    console.warn("[wake] registerTaskAsync failed:", error.message),
  );
};
