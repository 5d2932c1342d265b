/**
 * Parses, converts and compares colours given as text, without keeping any state. A text becomes
 * RGB channels from 0 to 255 first, and from there luminance for contrast, Lab for perceived
 * difference and chroma, or HSL for changing the lightness. Texts that can't be parsed don't
 * throw: the comparisons return a neutral number, and the contrast adjustment returns its input.
 */
type Rgb = readonly [red: number, green: number, blue: number];
/** CIE L*a*b* with the white point D65. */
type Lab = readonly [lightness: number, a: number, b: number];
/** Each from 0 to 1. */
type Hsl = readonly [hue: number, saturation: number, lightness: number];

/** RGB channels of a hex or rgb colour; null for other texts, such as "transparent". */
export function parseHex(text: string): Rgb | null {
  // The pattern has no end anchor, so an alpha value after the third channel is accepted and
  // ignored.
  const rgb = /^rgba?\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)/.exec(text);
  if (rgb) return [Number(rgb[1]), Number(rgb[2]), Number(rgb[3])];
  // The alpha digits of an eight-digit colour are dropped in the same way. Short forms such as
  // #fff don't match and give null.
  const hex = /^([0-9a-f]{2})([0-9a-f]{2})([0-9a-f]{2})/i.exec(text.replace("#", ""));
  if (!hex) return null;
  return [parseInt(hex[1]!, 16), parseInt(hex[2]!, 16), parseInt(hex[3]!, 16)];
}

/** Six-digit hex colour; the channels are rounded and clamped. */
export function toHex(rgb: Rgb): string {
  // Without the padding, a channel of 10 would add the single digit "a" and the result would be
  // too short.
  const digits = rgb.map((channel) =>
    Math.round(Math.min(255, Math.max(0, channel)))
      .toString(16)
      .padStart(2, "0"),
  );
  return `#${digits.join("")}`;
}

/**
 * Undoes the sRGB gamma and gives linear light from 0 to 1. The threshold is a parameter because
 * the WCAG 2.0 formula ends the linear part at 0.03928 and the Lab conversion at 0.04045.
 */
function linear(channel: number, threshold: number): number {
  const c = channel / 255;
  return c <= threshold ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4;
}

/** Relative luminance as defined by WCAG 2.0. */
function relativeLuminance([red, green, blue]: Rgb): number {
  const [r, g, b] = [red, green, blue].map((channel) => linear(channel, 0.03928));
  return 0.2126 * r! + 0.7152 * g! + 0.0722 * b!;
}

/** WCAG contrast ratio, from 1 to 21; 1 if either text isn't a colour. */
export function contrastRatio(a: string, b: string): number {
  const [first, second] = [parseHex(a), parseHex(b)];
  if (!first || !second) return 1;
  const luminances = [relativeLuminance(first), relativeLuminance(second)];
  return (Math.max(...luminances) + 0.05) / (Math.min(...luminances) + 0.05);
}

function rgbToLab([red, green, blue]: Rgb): Lab {
  const r = linear(red, 0.04045);
  const g = linear(green, 0.04045);
  const b = linear(blue, 0.04045);
  // The cube root is too steep near black, so small values take a straight line instead.
  const f = (t: number) => (t > 0.008856 ? Math.cbrt(t) : 7.787 * t + 16 / 116);
  const x = f((0.4124 * r + 0.3576 * g + 0.1805 * b) / 0.95047);
  const y = f(0.2126 * r + 0.7152 * g + 0.0722 * b);
  const z = f((0.0193 * r + 0.1192 * g + 0.9505 * b) / 1.08883);
  return [116 * y - 16, 500 * (x - y), 200 * (y - z)];
}

/**
 * Distance from the grey axis of Lab: about 0 for greys, and 0 for texts that aren't colours.
 */
export function colorChroma(color: string): number {
  const rgb = parseHex(color);
  if (!rgb) return 0;
  const [, a, b] = rgbToLab(rgb);
  return Math.hypot(a, b);
}

/** Perceived difference of two colours (CIE76); 0 if either text isn't a colour. */
export function colorDifference(a: string, b: string): number {
  const [first, second] = [parseHex(a), parseHex(b)];
  if (!first || !second) return 0;
  const [l1, a1, b1] = rgbToLab(first);
  const [l2, a2, b2] = rgbToLab(second);
  return Math.hypot(l1 - l2, a1 - a2, b1 - b2);
}

export function rgbToHsl(rgb: Rgb): Hsl {
  const [r, g, b] = [rgb[0] / 255, rgb[1] / 255, rgb[2] / 255];
  const max = Math.max(r, g, b);
  const min = Math.min(r, g, b);
  const l = (max + min) / 2;
  const d = max - min;
  if (d === 0) return [0, 0, l];
  const s = l > 0.5 ? d / (2 - max - min) : d / (max + min);
  // Hue is counted in sixths of the circle. If blue exceeds green, the quotient is negative and 6
  // is added: [255, 0, 128] gives -0.502 + 6 = 5.498, a hue of about 0.916.
  if (max === r) return [((g - b) / d + (g < b ? 6 : 0)) / 6, s, l];
  if (max === g) return [((b - r) / d + 2) / 6, s, l];
  return [((r - g) / d + 4) / 6, s, l];
}

export function hslToHex([h, s, l]: Hsl): string {
  if (s === 0) return toHex([l * 255, l * 255, l * 255]);
  const q = l < 0.5 ? l * (1 + s) : l + s - l * s;
  const p = 2 * l - q;
  const channel = (at: number) => {
    // The remainder keeps its sign in JavaScript, hence the 1 added first: for hue 0, blue is
    // asked for at -1/3 and lands at 2/3.
    const t = (at + 1) % 1;
    if (t < 1 / 6) return p + (q - p) * 6 * t;
    if (t < 1 / 2) return q;
    if (t < 2 / 3) return p + (q - p) * (2 / 3 - t) * 6;
    return p;
  };
  return toHex([channel(h + 1 / 3) * 255, channel(h) * 255, channel(h - 1 / 3) * 255]);
}

/** Changes the lightness of a colour until it has a contrast ratio against its background. */
export function withContrast(color: string, background: string, ratio: number): string {
  const rgb = parseHex(color);
  if (!rgb || contrastRatio(color, background) >= ratio) return color;
  const [h, s, l] = rgbToHsl(rgb);
  // Moves away from the background: darker if black contrasts with it more than white does,
  // lighter otherwise.
  const step =
    contrastRatio(background, "#000000") > contrastRatio(background, "#ffffff") ? -0.02 : 0.02;
  for (let lightness = l; lightness >= 0 && lightness <= 1; lightness += step) {
    const next = hslToHex([h, s, lightness]);
    if (contrastRatio(next, background) >= ratio) return next;
  }
  // No lightness in the range was enough, so the input comes back; callers can't count on the
  // ratio.
  return color;
}
