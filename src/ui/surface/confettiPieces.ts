const COLORS = ["#e5392e", "#f0a23a", "#3aa76d", "#ffffff", "#4aa3ff", "#ff6fb5", "#ffd54a"];
const PIECES_PER_CANNON = 150;
const SPREAD = Math.PI / 4.5;
const ELEVATION = (82 * Math.PI) / 180;
const SPRAY_MS = 160;

/** Speeds and distances are measured in heights of the layer, times in seconds. */
const CANNON_Y = 0.72;
const SPEED = 1.85;
const GRAVITY = 0.5;
/** Air resistance. */
const DRAG = 2.2;

export const VOLLEY_MS = 4200;
/** Duration of the fade-out at the end of a volley. */
export const FADE_MS = 900;

export interface ConfettiPiece {
  fromRight: boolean;
  /** Initial speed to the right and upward. */
  vx: number;
  vy: number;
  drag: number;
  delayS: number;
  /** In px. */
  width: number;
  height: number;
  /** Rotations per second around two axes, and the initial phase. */
  spin: number;
  flip: number;
  phase: number;
}

/** The pieces of one volley, grouped by colour. */
export function makeVolley(random = Math.random): { color: string; pieces: ConfettiPiece[] }[] {
  const between = (low: number, high: number) => low + random() * (high - low);
  const piece = (index: number): ConfettiPiece => {
    const fromRight = index % 2 === 1;
    const angle = ELEVATION + between(-SPREAD / 2, SPREAD / 2);
    return {
      fromRight,
      vx: SPEED * Math.cos(angle) * (fromRight ? -1 : 1),
      vy: SPEED * Math.sin(angle),
      drag: DRAG * between(0.8, 1.5),
      delayS: between(0, SPRAY_MS / 1000),
      width: between(6, 10),
      height: between(8, 14),
      spin: between(-1.2, 1.2),
      flip: between(0.6, 1.8),
      phase: random(),
    };
  };
  const pieces = Array.from({ length: 2 * PIECES_PER_CANNON }, (_, index) => piece(index));
  return COLORS.map((color, place) => ({
    color,
    pieces: pieces.filter((_, index) => Math.floor(index / 2) % COLORS.length === place),
  }));
}

/** SVG path of the pieces at a given time. */
export function confettiPath(
  pieces: readonly ConfettiPiece[],
  timeMs: number,
  layerWidth: number,
  layerHeight: number,
): string {
  "worklet";
  let path = "";
  for (const piece of pieces) {
    const t = timeMs / 1000 - piece.delayS;
    if (t <= 0) continue;
    const { drag } = piece;
    const slowed = (1 - Math.exp(-drag * t)) / drag;
    const rise = (piece.vy + GRAVITY / drag) * slowed - (GRAVITY / drag) * t;
    const x = (piece.fromRight ? layerWidth : 0) + piece.vx * slowed * layerHeight;
    const y = (CANNON_Y - rise) * layerHeight;
    if (y < -20 || y > layerHeight + 20) continue;

    const turn = 2 * Math.PI * (piece.phase + piece.spin * t);
    const tilt = Math.cos(2 * Math.PI * (piece.phase + piece.flip * t));
    const ax = (Math.cos(turn) * piece.width) / 2;
    const ay = (Math.sin(turn) * piece.width) / 2;
    const bx = (-Math.sin(turn) * piece.height * tilt) / 2;
    const by = (Math.cos(turn) * piece.height * tilt) / 2;
    const at = (px: number, py: number) =>
      `${Math.round(px * 10) / 10} ${Math.round(py * 10) / 10}`;
    path +=
      `M${at(x + ax + bx, y + ay + by)}L${at(x + ax - bx, y + ay - by)}` +
      `L${at(x - ax - bx, y - ay - by)}L${at(x - ax + bx, y - ay + by)}Z`;
  }
  return path;
}
