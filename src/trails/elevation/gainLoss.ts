export interface GainLoss {
  gainM: number;
  lossM: number;
}

/** Climb and descent; a turn counts once it has gone on for the threshold. */
export function gainLoss(heightsM: readonly number[], thresholdM: number): GainLoss {
  const total = { gainM: 0, lossM: 0 };
  const [first] = heightsM;
  if (first === undefined) return total;
  /** 1 while rising, −1 while falling, 0 before the first turn is sure. */
  let direction = 0;
  let [lowest, highest] = [first, first];
  /** Where the present leg began, and the farthest it has come. */
  let [anchor, extreme] = [first, first];

  const book = () => {
    const legM = Math.abs(extreme - anchor);
    if (direction > 0) total.gainM += legM;
    if (direction < 0) total.lossM += legM;
  };
  for (const height of heightsM) {
    if (direction === 0) {
      lowest = Math.min(lowest, height);
      highest = Math.max(highest, height);
      if (height - lowest >= thresholdM) [direction, anchor, extreme] = [1, lowest, height];
      else if (highest - height >= thresholdM) [direction, anchor, extreme] = [-1, highest, height];
    } else if ((height - extreme) * direction > 0) {
      extreme = height;
    } else if (Math.abs(extreme - height) >= thresholdM) {
      book();
      [direction, anchor, extreme] = [-direction, extreme, height];
    }
  }
  book();
  return total;
}
