// expo-keep-awake, which keeps the screen on while it has tags. The flag for it is gone with each closed
// window, but the tags stay.
export const display = { hasWindow: true, staysOn: false };
const tags = new Set<string>();

function requireWindow() {
  if (!display.hasWindow) throw new Error("The current activity is no longer available");
}

export const keepAwake = {
  activate(tag: string) {
    requireWindow();
    if (tags.size === 0) display.staysOn = true;
    tags.add(tag);
  },
  deactivate(tag: string) {
    requireWindow();
    if (tags.size === 1 && tags.has(tag)) display.staysOn = false;
    tags.delete(tag);
  },
};
