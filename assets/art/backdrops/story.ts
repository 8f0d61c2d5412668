import { lights as hours, type Light, litBy } from '../light';
import { sceneHeight } from '../scenes/nature';
import { shopInterior } from '../scenes/rooms';
import { shopNames } from '../shops';
import { type Art, art, circle, ellipse, emissiveGradient, glow, radialGradient, rect } from '../svg';
import { skies, type Weather, weathers } from './air';
import { country } from './country';
import type { Place } from './place';
import { salon } from './salon';
import { town } from './town';

const WIDTH = 750;

interface Hour {
  readonly sky: string;
  readonly outdoors: Light;
  readonly indoors: Light;
  readonly weather: Weather;
  /** How dark the corners of a room are, as the last two digits of their colour. */
  readonly gloom: string;
}

const overcast = rect(0, 0, WIDTH, sceneHeight, 0, emissiveGradient('#6f7fa6', '#9aa6c2@34', '#c3c3d2@60', '#d8cfd4'));

/** When scenes happen, by the second half of their backdrop's name. */
const times = {
  day: { sky: skies.noon, outdoors: hours.noon, indoors: hours.noon, weather: weathers.clear, gloom: '' },
  dusk: { sky: skies.evening, outdoors: hours.evening, indoors: hours.candles, weather: weathers.clear, gloom: '20' },
  night: {
    sky: skies.night,
    outdoors: hours.night,
    indoors: { tint: '#dcb4d8', veil: ['#5a2a9c', 0.1], lamps: true },
    weather: weathers.clear,
    gloom: '70',
  },
  rain: {
    sky: overcast,
    outdoors: { tint: '#b3bddb', veil: ['#56608f', 0.16], lamps: true },
    // By day: a moon has no place in its windows.
    indoors: { tint: '#e4e6f8', veil: ['#7a84b8', 0.08], lamps: false },
    weather: weathers.rain,
    gloom: '26',
  },
} as const satisfies Record<string, Hour>;

const outside = {
  street: town.street,
  quay: town.harbour,
  square: town.market,
  garden: country.garden,
} as const satisfies Record<string, Place>;

export const storyPlaces = [...shopNames, ...Object.keys(outside), 'salon'];
export const storyTimes = Object.keys(times);

/** One lamp in a dim room: warm where she stands, plum in the corners. */
const lamplight = (gloom: string): string =>
  rect(0, 0, WIDTH, sceneHeight, 0, radialGradient('#3c1a5800', '#3c1a5800@44', `#3c1a58${gloom}`)) +
  ellipse(375, 420, 470, 440, glow('#ffd98a58', '#ffb05a28@55', '#ff9a5a00')) +
  circle(375, 240, 120, glow('#fff6d0b0', '#ffe2a000')) +
  ellipse(375, 1060, 420, 240, glow('#ffc98a60', '#ffb86a00'));

/** "boutique-night": where a scene of the story happens, and when. */
export function storyBackdrop(name: string): Art {
  const [place = '', time = ''] = name.split('-');
  const { sky, outdoors, indoors, weather, gloom }: Hour = times[time as keyof typeof times] ?? times.day;
  const open = outside[place as keyof typeof outside] as Place | undefined;
  const setting = { weather, cloth: '#e8808a', outside: sky };
  if (open) return art(WIDTH, sceneHeight, sky + litBy(open.draw(setting), outdoors) + weather.air);
  const shop = shopNames.find((one) => one === place);
  const room = shop ? shopInterior(shop, weather.air).body : salon('#b39ce6', weather.air);
  return art(WIDTH, sceneHeight, litBy(room, indoors) + (gloom && lamplight(gloom)));
}
