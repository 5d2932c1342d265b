/** A pin in a 384 × 512 box, with its tip at the middle of the lower edge. */
export const PIN_PATH =
  "M 192 0 A 192 192 0 0 1 384 192 C 384 279 267 433 216 499 A 30 30 0 0 1 168 499 C 117 433 0 279 0 192 A 192 192 0 0 1 192 0 Z M 192 128 A 64 64 0 1 0 192 256 A 64 64 0 1 0 192 128 Z";
