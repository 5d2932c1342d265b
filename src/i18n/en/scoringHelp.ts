/**
 * English texts that explain accuracy: 100% for a hit, then an even fall to 0% at 90° off.
 */
export const scoringHelp = {
  title: "How scoring works",
  gotIt: "Got it",
  hit: "Hit · your arrow landed inside the country's borders. For a pin or landmark a hit is within 5°.",
  tiers:
    "Otherwise you're Very close, Close, Far or Way off, in bands that scale with the target's size.",
  points: "Accuracy is 100% for a hit, falling evenly to 0% at 90° off.",
};
