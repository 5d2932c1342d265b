/**
 * Props of a view whose content is covered: screen readers skip it and, in browsers, the Tab key, too.
 */
export function hiddenContent(isHidden: boolean) {
  const props = { "aria-hidden": isHidden, inert: isHidden };
  // React Native's types lack `inert`.
  return props as { "aria-hidden": boolean };
}
