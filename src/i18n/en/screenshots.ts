/**
 * English names for four sample pins and two sample groups, in separate nested tables.
 */
export const screenshots = {
  pinName: {
    camp: "Camp",
    trailMarker: "Trail Marker",
    memberName: "Junor",
    forestTrail: "Forest Trail",
  },
  groupName: {
    campingTrip: "Camping Trip",
    roadTrip: "Road Trip",
  },
};
