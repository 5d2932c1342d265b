import { getLocales } from "expo-localization";
import type { Locales } from "./types";

export type { DeviceLocale } from "./types";

export const getDeviceLocales: Locales["getDeviceLocales"] = getLocales;
