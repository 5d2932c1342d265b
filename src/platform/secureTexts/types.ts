/** Short secrets, encrypted by the system on phones. */
export interface SecureTexts {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, text: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}
