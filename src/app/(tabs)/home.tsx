export { HomeScreen as default } from "@/pins/home/HomeScreen";
