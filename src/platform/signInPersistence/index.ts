import type { Persistence } from "firebase/auth";
import { reasonOf } from "@/lib/reasonOf";
import { secureTexts } from "@/platform/secureTexts";

/**
 * Stores the signed-in user and their token in the system's encrypted storage. Firebase
 * instantiates the class itself, and calls the internal methods that its own persistences have.
 */
export const signInPersistence: Persistence = class EncryptedPersistence {
  static readonly type = "LOCAL";
  readonly type = "LOCAL";

  async _isAvailable(): Promise<boolean> {
    return true;
  }
  /** Rejects if the entry can't be read: after a null, Firebase would delete it. */
  async _get(key: string): Promise<unknown> {
    const text = await secureTexts.getItem(key);
    return text === null ? null : JSON.parse(text);
  }
  /** If storing fails, the user stays signed in until the process ends. */
  async _set(key: string, value: unknown): Promise<void> {
    await secureTexts
      .setItem(key, JSON.stringify(value))
      .catch((error: unknown) => console.warn("[auth] sign-in not stored:", reasonOf(error)));
  }
  _remove(key: string): Promise<void> {
    return secureTexts.removeItem(key);
  }
  // Nothing else changes the stored values, so there are no changes to report.
  _addListener(): void {}
  _removeListener(): void {}
};

/** Reads the stored user without waiting for Firebase to initialise. */
export async function readPersistedUser(key: string): Promise<unknown> {
  const text = await secureTexts.getItem(key);
  return text === null ? null : JSON.parse(text);
}
