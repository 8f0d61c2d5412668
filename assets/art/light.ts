import { mix } from './svg';

/** Lighting of a scene at one time of day. */
export interface Light {
  readonly tint: string;
  /** Colour mixed into all colours, and its share from 0 to 1. */
  readonly veil: readonly [colour: string, share: number];
  readonly lamps: boolean;
}

/** Lighting of scenes by time of day, for `applyLight`. */
export const lights = {
  morning: { tint: '#fff0ea', veil: ['#ffd9cf', 0.1], lamps: false },
  noon: { tint: '#ffffff', veil: ['#ffffff', 0], lamps: false },
  evening: { tint: '#b0a8e4', veil: ['#43308c', 0.14], lamps: true },
  night: { tint: '#979ede', veil: ['#3a3a86', 0.2], lamps: true },
  /** Indoors, with the lamps lit. */
  candles: { tint: '#f7cfc0', veil: ['#6a3a78', 0.12], lamps: true },
} as const satisfies Record<string, Light>;

/** Marks a part of a drawing, such as light in windows, that stays hidden until `applyLight` shows it after dark. */
export const nightOnly = (body: string): string => `<g visibility="hidden">${body}</g>`;

/** Factor that increases the saturation, since multiplying colours with the tint makes them greyer. */
const RICHNESS = 1.25;
const clampChannel = (part: number): number => Math.round(Math.min(255, Math.max(0, part)));

function shadeColour(colour: string, { tint, veil }: Light): string {
  const [own, over] = [colour, tint].map((text) => Number.parseInt(text.replace('#', ''), 16)) as [number, number];
  const lit = [16, 8, 0].map((at) => (((own >> at) & 255) * ((over >> at) & 255)) / 255);
  const grey = (lit[0]! + lit[1]! + lit[2]!) / 3;
  const seen = lit.reduce((sum, part) => (sum << 8) | clampChannel(grey + (part - grey) * RICHNESS), 0);
  return mix(`#${seen.toString(16).padStart(6, '0')}`, ...veil).slice(1);
}

/** Marks a part of a drawing, such as sunbeams, that `applyLight` hides after dark. */
export const dayOnly = (body: string): string => `<g data-day="">${body}</g>`;

const LAMPLIGHT: Light = { tint: '#f6eaf0', veil: ['#6a4a9c', 0.1], lamps: true };

/** Marks a part of a drawing that stands near a lamp: `applyLight` darkens it less. */
export const nearLamp = (body: string): string => `<!--near-->${body}<!--far-->`;

/** Recolours a drawing for a light. Paints made with `emissiveGradient` and `glow` keep their colours. */
export function applyLight(body: string, light: Light): string {
  const [first = '', ...others] = body.split('<!--near-->');
  const seen = others.reduce(
    (all, part) => {
      const [near = '', far = ''] = part.split('<!--far-->');
      return all + shadePaints(near, light.lamps ? LAMPLIGHT : light) + shadePaints(far, light);
    },
    shadePaints(first, light),
  );
  return light.lamps
    ? seen.replaceAll(' visibility="hidden"', '').replaceAll(' data-day=""', ' visibility="hidden"')
    : seen;
}

const shadePaints = (body: string, light: Light): string =>
  body
    .replaceAll('="#fff"', '="#ffffff"')
    .replace(/="#[0-9a-f]{6}|url\(#[vhrl]-[^)]+/g, (paint) =>
      paint.replace(/([#-])([0-9a-f]{6})/g, (_, before: string, colour: string) => before + shadeColour(colour, light)),
    );
