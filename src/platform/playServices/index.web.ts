export function hasGooglePlayServices(): boolean {
  return false;
}
