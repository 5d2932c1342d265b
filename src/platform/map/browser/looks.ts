// The rules of the engine's style sheet that the app needs. The rest, some 70 KB, is for buttons
// that the app draws itself.
const RULES = `
.maplibregl-map { -webkit-tap-highlight-color: transparent; -webkit-touch-callout: none; }
.maplibregl-canvas { position: absolute; left: 0; top: 0; outline-offset: -3px; }
.maplibregl-canvas-container { cursor: grab; user-select: none; -webkit-user-select: none; }
.maplibregl-canvas-container:active { cursor: grabbing; }
.maplibregl-canvas-container, .maplibregl-canvas { touch-action: none; }
.maplibregl-marker { position: absolute; left: 0; top: 0; will-change: transform; pointer-events: none; }
.maplibregl-marker [role="button"] { pointer-events: auto; }
`;

const sheet = document.createElement("style");
sheet.textContent = RULES;
document.head.append(sheet);
