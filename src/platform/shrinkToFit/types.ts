/** Reduces the font size of a one-line text until it fits, down to `minimumScale`. */
export type ShrinkToFit = (text: unknown, minimumScale: number) => void;
