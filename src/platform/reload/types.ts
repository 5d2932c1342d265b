/**
 * Texts that a window has again after a reload, as when a browser has put its page aside to save
 * memory. They end with the window. A phone starts its apps anew, and keeps none.
 */
export interface ReloadTexts {
  keep(name: string, text: string): void;
  find(name: string): string | null;
}
