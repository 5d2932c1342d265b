export { Camera } from "./browser/Camera";
export { GeoJSONSource } from "./browser/GeoJSONSource";
export { Images } from "./browser/Images";
export { Layer } from "./browser/Layer";
export { loadEngine, MapView } from "./browser/MapView";
export { Marker } from "./browser/Marker";
