export interface SecureRandom {
  /** Bytes from the system's cryptographic source. */
  randomBytes: (count: number) => Uint8Array;
}
