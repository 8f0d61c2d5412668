import { applyLight, lights } from '../light';
import { floorBoards, pottedPlant } from '../scenes/furniture';
import { lantern } from '../shops/parts';
import { type Art, art, cropArt, drawEach, ellipse, glow, group, scaledArt } from '../svg';
import { bath, drum, moonWindow, teaTable, theatreWall } from './rooms';

/** Rooms of the theatre where the player can rest: furniture in the middle, colour of the wall, colour of the floor. */
const REST_ROOMS = {
  bath: [bath, '#4f7fa8', '#c9946c'],
  tea: [teaTable, '#a0567c', '#d0906c'],
  drum: [drum, '#8a5a9c', '#b9805f'],
} as const;

const WIDTH = 750;
const FLOOR = 880;

function room(name: string): Art {
  const [thing, wall, boards] = REST_ROOMS[name.split('-')[1] as keyof typeof REST_ROOMS];
  return art(
    WIDTH,
    1100,
    applyLight(
      theatreWall(wall) +
        (thing === teaTable ? moonWindow(375, 800, 84) : '') +
        floorBoards(WIDTH, FLOOR, boards) +
        drawEach([120, 630], (x) => pottedPlant(x, 912, 0.9)),
      lights.candles,
    ) +
      ellipse(375, 950, 340, 120, glow('#ffe2a0a0', '#ffc07a00')) +
      applyLight(group(thing(), { x: 375, y: 946 }) + lantern(150, 720, 2) + lantern(600, 720, 2), lights.candles),
  );
}

function closeUp(name: string, width: number, height: number, scale: number): Art {
  const left = Math.round(375 * scale - width / 2);
  return cropArt(scaledArt(scale, room(name)), left, Math.round(1032 * scale - height), { width, height });
}

/** Room where the player rests, 592 x 330, with space for the player on the left and a friend on the right. */
export const restScene = (name: string): Art => closeUp(name, 592, 330, 1);

/** Room where the player can rest, 272 x 136. For long rests, whose names end in 2, the furniture is larger. */
export const restCard = (name: string): Art => closeUp(name, 272, 136, name.endsWith('2') ? 0.62 : 0.46);
