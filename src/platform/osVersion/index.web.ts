/**
 * In browsers the Android version is null, which means unknown.
 */
export const OS_VERSION: string | null = null;
