import { skies, weathers } from './backdrops/air';
import { country } from './backdrops/country';
import { legendaryPlaces } from './backdrops/legendaryPlaces';
import type { Place } from './backdrops/place';
import { rooms } from './backdrops/rooms';
import { sights } from './backdrops/sights';
import { town } from './backdrops/town';
import { dyes } from './dyes';
import { family } from './family';
import { applyLight, lights } from './light';
import { sceneHeight } from './scenes/nature';
import { art } from './svg';

const places = { ...country, ...town, ...rooms, ...sights, ...legendaryPlaces } as const satisfies Record<
  string,
  Place
>;

const hours = {
  noon: { sky: skies.noon, light: lights.noon },
  evening: { sky: skies.evening, light: lights.evening },
  morning: { sky: skies.morning, light: lights.morning },
  night: { sky: skies.night, light: lights.night },
} as const;

/** Background picture of a place, 750 x 1624, with room for a person in the middle. */
export const backdrop = family(
  { place: places, hour: hours, weather: weathers, dye: dyes },
  ({ place, hour, weather, dye }) => {
    const { draw, indoors }: Place = place;
    const light = indoors && hour.light.lamps ? lights.candles : hour.light;
    const drawn = applyLight(draw({ weather, cloth: dye.main, outside: hour.sky }), light);
    return art(750, sceneHeight, indoors ? drawn : hour.sky + drawn + weather.air);
  },
);
