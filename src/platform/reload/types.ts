/**
 * Texts that survive a reload of the browser window, such as after the browser discarded the page
 * to save memory. They are deleted with the window. Phones keep none.
 */
export interface ReloadTexts {
  keep(name: string, text: string): void;
  find(name: string): string | null;
}

/**
 * Registers what runs before the page reloads because nothing can be stored otherwise. `keep` saves the
 * changes that aren't stored elsewhere, and returns false if it can't: the page then stays. Phones never
 * reload for that.
 */
export type OnReload = (keep: () => boolean) => void;
