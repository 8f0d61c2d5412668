import { applyLight, lights as hours, type Light } from '../light';
import { sceneHeight } from '../scenes/nature';
import { shopInterior } from '../scenes/rooms';
import { shopNames } from '../shops';
import { type Art, art, circle, ellipse, emissiveGradient, glow, radialGradient, rect } from '../svg';
import { skies, type Weather, weathers } from './air';
import { country } from './country';
import type { BackdropSetting, Place } from './place';
import { rooms } from './rooms';
import { salon } from './salon';
import { town } from './town';

const WIDTH = 750;

interface Hour {
  readonly sky: string;
  readonly outdoors: Light;
  readonly indoors: Light;
  readonly weather: Weather;
  /** Opacity of the dark corners of a room, as two hex digits. Empty for a room without dark corners. */
  readonly gloom: string;
}

const overcast = rect(0, 0, WIDTH, sceneHeight, 0, emissiveGradient('#6f7fa6', '#9aa6c2@34', '#c3c3d2@60', '#d8cfd4'));

/** Light and weather of story backgrounds, by the second part of the background's name: "boutique-night". */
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
    // Lamps stay off in rooms: turning them on also shows the moon in the windows, which doesn't suit rain.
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

/** First parts of the names of story backgrounds, such as "boutique" in "boutique-night". */
export const storyPlaces = [...shopNames, ...Object.keys(outside), 'salon', 'stage'];
/** Second parts of the names of story backgrounds, such as "night" in "boutique-night". */
export const storyTimes = Object.keys(times);

/** Light of a single lamp: warm in the middle, dark purple in the corners. */
const lamplight = (gloom: string): string =>
  rect(0, 0, WIDTH, sceneHeight, 0, radialGradient('#3c1a5800', '#3c1a5800@44', `#3c1a58${gloom}`)) +
  ellipse(375, 420, 470, 440, glow('#ffd98a58', '#ffb05a28@55', '#ff9a5a00')) +
  circle(375, 240, 120, glow('#fff6d0b0', '#ffe2a000')) +
  ellipse(375, 1060, 420, 240, glow('#ffc98a60', '#ffb86a00'));

/** Background of a story scene. The name consists of place and time, such as "boutique-night". */
export function storyBackdrop(name: string): Art {
  const [place = '', time = ''] = name.split('-');
  const { sky, outdoors, indoors, weather, gloom }: Hour = times[time as keyof typeof times] ?? times.day;
  const open = outside[place as keyof typeof outside] as Place | undefined;
  const setting = { weather, cloth: '#e8808a', outside: sky };
  if (open) return art(WIDTH, sceneHeight, sky + applyLight(open.draw(setting), outdoors) + weather.air);
  return art(WIDTH, sceneHeight, applyLight(room(place, setting), indoors) + (gloom && lamplight(gloom)));
}

function room(place: string, setting: BackdropSetting): string {
  if (place === 'stage') return rooms.stage.draw(setting);
  const { air } = setting.weather;
  const shop = shopNames.find((one) => one === place);
  return shop ? shopInterior(shop, air).body : salon('#b39ce6', air);
}
