import type { Weather } from './air';

export interface BackdropSetting {
  readonly weather: Weather;
  /** Colour of awnings, lanterns and curtains. */
  readonly cloth: string;
  /** SVG of the sky, visible through the windows of rooms. */
  readonly outside: string;
}

/** Place for a background picture of 750 x 1624. People stand in the middle, mostly with their feet at y > 1000. */
export interface Place {
  readonly indoors?: true;
  readonly draw: (setting: BackdropSetting) => string;
}
