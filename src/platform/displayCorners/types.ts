export interface DisplayCornerRadius {
  radius: number;
  /** False for an estimate. */
  measured: boolean;
}
