export interface GainLoss {
  gainM: number;
  lossM: number;
}

/** Sums of all climbs and descents. A change of direction smaller than the threshold doesn't count. */
export function gainLoss(heightsM: readonly number[], thresholdM: number): GainLoss {
  const total = { gainM: 0, lossM: 0 };
  const [first] = heightsM;
  if (first === undefined) return total;
  /** 1 while rising, −1 while falling, 0 until the first change of the threshold's size. */
  let direction = 0;
  let [lowest, highest] = [first, first];
  /** Start and furthest height of the current climb or descent. */
  let [anchor, extreme] = [first, first];

  const addLeg = () => {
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
      addLeg();
      [direction, anchor, extreme] = [-direction, extreme, height];
    }
  }
  addLeg();
  return total;
}
