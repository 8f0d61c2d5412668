import { mix } from './svg';

/** The light of an hour: all colours take its tint, and lamps may burn. */
export interface Light {
  readonly tint: string;
  /** What the shadows turn to, and how much of it lies over everything. */
  readonly veil: readonly [colour: string, share: number];
  readonly lamps: boolean;
}

export const lights = {
  morning: { tint: '#fff0ea', veil: ['#ffd9cf', 0.1], lamps: false },
  noon: { tint: '#ffffff', veil: ['#ffffff', 0], lamps: false },
  evening: { tint: '#d6b2c4', veil: ['#64429a', 0.16], lamps: true },
  night: { tint: '#979ede', veil: ['#3a3a86', 0.2], lamps: true },
  /** Indoors, when the lamps are lit. */
  candles: { tint: '#ffe6d2', veil: ['#8a4a70', 0.08], lamps: true },
} as const satisfies Record<string, Light>;

/** Drawn all day, but seen only where lamps burn. */
export const afterDark = (body: string): string => `<g visibility="hidden">${body}</g>`;

function shaded(colour: string, { tint, veil }: Light): string {
  const [own, over] = [colour, tint].map((text) => Number.parseInt(text.replace('#', ''), 16)) as [number, number];
  const seen = [16, 8, 0].reduce(
    (sum, at) => (sum << 8) | Math.round((((own >> at) & 255) * ((over >> at) & 255)) / 255),
    0,
  );
  return mix(`#${seen.toString(16).padStart(6, '0')}`, ...veil).slice(1);
}

/** Sunbeams and the like: gone where lamps burn. */
export const byDay = (body: string): string => `<g data-day="">${body}</g>`;

/** A drawing as it looks in another light. What was painted with `lamp` and `glow` keeps shining. */
export function litBy(body: string, light: Light): string {
  const seen = body
    .replaceAll('="#fff"', '="#ffffff"')
    .replace(/="#[0-9a-f]{6}|url\(#[vhrl]-[^)]+/g, (paint) =>
      paint.replace(/([#-])([0-9a-f]{6})/g, (_, before: string, colour: string) => before + shaded(colour, light)),
    );
  return light.lamps
    ? seen.replaceAll(' visibility="hidden"', '').replaceAll(' data-day=""', ' visibility="hidden"')
    : seen;
}
