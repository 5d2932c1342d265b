/**
 * Texts that survive a reload of the browser window, such as after the browser discarded the page
 * to save memory. They are deleted with the window. Phones keep none.
 */
export interface ReloadTexts {
  keep(name: string, text: string): void;
  find(name: string): string | null;
}
