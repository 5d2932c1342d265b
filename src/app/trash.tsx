export { TrashScreen as default } from "@/pins/trash/TrashScreen";
