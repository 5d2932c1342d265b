export { CompassScreen as default } from "@/compass/CompassScreen";
