/**
 * English texts for a weather alert's end time and for the number of further ones.
 */
export const weatherAlert = {
  until: "until {{time}}",
  more: "+{{count}} more",
};
