/**
 * Short texts for past and remaining times: 5 gives "5m ago" or "5m left".
 */
export const relativeTime = {
  justNow: "Just now",
  minutesAgo: "{{count}}m ago",
  hoursAgo: "{{count}}h ago",
  yesterday: "Yesterday",
  daysAgo: "{{count}}d ago",
  expiresSoon: "Expires soon",
  minutesLeft: "{{count}}m left",
  hoursLeft: "{{count}}h left",
  daysLeft: "{{count}}d left",
};
