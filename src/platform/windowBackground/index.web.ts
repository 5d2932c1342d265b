/** What shows behind the app, and in the browser's own bars, scroll bars and fields. */
export function setWindowBackground(color: string, dark: boolean): void {
  document.documentElement.style.colorScheme = dark ? "dark" : "light";
  document.body.style.backgroundColor = color;
  let meta = document.querySelector<HTMLMetaElement>('meta[name="theme-color"]');
  if (!meta) {
    meta = document.createElement("meta");
    meta.name = "theme-color";
    document.head.append(meta);
  }
  meta.content = color;
}
