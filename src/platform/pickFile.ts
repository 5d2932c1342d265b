/**
 * Lets the user choose a file in a browser; null if they choose none. The input is on the page while
 * the picker is open, since Safari deletes one that isn't, and the chosen file with it.
 */
export function pickFile(attributes: Record<string, string> = {}): Promise<File | null> {
  return new Promise((resolve) => {
    const input = document.createElement("input");
    input.type = "file";
    input.hidden = true;
    for (const [name, value] of Object.entries(attributes)) input.setAttribute(name, value);
    const finish = () => {
      resolve(input.files?.[0] ?? null);
      input.remove();
    };
    input.addEventListener("change", finish);
    input.addEventListener("cancel", finish);
    document.body.append(input);
    input.click();
  });
}
