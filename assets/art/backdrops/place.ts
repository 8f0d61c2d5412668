import type { Weather } from './air';

export interface Setting {
  readonly weather: Weather;
  /** Of awnings, lanterns and curtains. */
  readonly cloth: string;
  /** All that lies outside: a room shows it in its windows. */
  readonly outside: string;
}

/** 750 x 1624; people stand in the middle, from some 1000 downwards. */
export interface Place {
  readonly indoors?: true;
  readonly draw: (setting: Setting) => string;
}
