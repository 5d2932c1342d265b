export { PinGroupsScreen as default } from "@/pins/groupsScreen/PinGroupsScreen";
