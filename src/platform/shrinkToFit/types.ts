/** Makes the type of a one-line text smaller until the line fits, down to a share of its size. */
export type ShrinkToFit = (text: unknown, minimumScale: number) => void;
