import type { Persistence } from "firebase/auth";
import { secureTexts } from "@/platform/secureTexts";

/**
 * Keeps who is signed in, with the token that lets them stay so, in the system's encrypted storage.
 * The client makes one of its own from the class, and calls what its own persistences have.
 */
export const signInPersistence: Persistence = class EncryptedPersistence {
  static readonly type = "LOCAL";
  readonly type = "LOCAL";

  async _isAvailable(): Promise<boolean> {
    return true;
  }
  async _get(key: string): Promise<unknown> {
    const text = await secureTexts.getItem(key);
    return text === null ? null : JSON.parse(text);
  }
  _set(key: string, value: unknown): Promise<void> {
    return secureTexts.setItem(key, JSON.stringify(value));
  }
  _remove(key: string): Promise<void> {
    return secureTexts.removeItem(key);
  }
  // Nobody else changes what is kept.
  _addListener(): void {}
  _removeListener(): void {}
};

/** What the client has kept of its user, for whoever can't wait for it to say. */
export async function readPersistedUser(key: string): Promise<unknown> {
  const text = await secureTexts.getItem(key);
  return text === null ? null : JSON.parse(text);
}
