import { awningCloth } from './ornaments';
import { halfLengthPerson, iconWithShadow } from './posters';
import { bunting } from './scenes/festive';
import { skyline } from './scenes/nature';
import { brass } from './solids';
import {
  type Art,
  art,
  circle,
  clipEach,
  darker,
  drawEach,
  group,
  horizontalGradient,
  lighter,
  line,
  path,
  rect,
  shadowColour,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

const [WIDTH, HEIGHT] = [690, 340];
const CANDY = ['#f2716a', brass, '#5cc4a0', '#6cb2e6', '#a98be6', '#f58fae'] as const;

/** Colours and contents of the carnival banner. `day` is shown above gifts and packs, `evening` above tasks. */
const hours = {
  day: {
    sky: ['#62bdf0', '#ffe6c8'],
    town: '#f7b9b0',
    street: '#f2b06a',
    host: '114',
    goods: ['candy', 'redPacket', 'gift'],
  },
  evening: {
    sky: ['#5a4bb0', '#f79a86'],
    town: '#9a5aa0',
    street: '#c9735e',
    host: '104',
    goods: ['tea', 'cake', 'trophy'],
  },
} as const;

const CABINS = 10;
const wheel = (x: number, y: number, r: number): string => {
  const places = Array.from({ length: CABINS }, (_, i) => {
    const turn = ((i + 0.5) / CABINS) * Math.PI * 2;
    return [x + Math.sin(turn) * r, y - Math.cos(turn) * r] as const;
  });
  return (
    line(`M${x - 70} ${y + r + 60}L${x} ${y}L${x + 70} ${y + r + 60}`, '#e8c9a0', 12) +
    drawEach(places, ([px, py]) => line(`M${x} ${y}L${px} ${py}`, '#fff3dc', 4)) +
    circle(x, y, r, 'none', stroke('#fff3dc', 9)) +
    circle(x, y, r * 0.62, 'none', stroke('#fff3dc', 4)) +
    circle(x, y, 17, brass, stroke('#c98433', 3)) +
    drawEach(places, ([px, py], i) => {
      const tint = CANDY[i % CANDY.length]!;
      return (
        path(
          `M${px - 17} ${py + 8}H${px + 17}V${py + 20}Q${px + 17} ${py + 32} ${px} ${py + 32}Q${px - 17} ${py + 32} ${px - 17} ${py + 20}Z`,
          verticalGradient(lighter(tint, 0.3), tint),
          stroke(darker(tint, 0.3), 2),
        ) +
        path(`M${px - 21} ${py + 8}Q${px} ${py - 20} ${px + 21} ${py + 8}Z`, '#fff6e8', stroke(darker(tint, 0.3), 2))
      );
    })
  );
};

const tent = (x: number, width: number, tint: string): string =>
  rect(x + 12, 262, width - 24, 60, 4, verticalGradient('#fff6e8', '#f6d9b4')) +
  path(
    `M${x} 262L${x + width / 2} 206L${x + width} 262Z`,
    verticalGradient(lighter(tint, 0.25), tint),
    stroke(darker(tint, 0.25), 2),
  ) +
  group(awningCloth(width, 26, Math.round(width / 22), tint, '#fff6e8'), { x, y: 256 });

/** Banner of the carnival, 690 x 340: a street with a Ferris wheel and a host. The left side is free for text. */
export function carnivalBanner(hour: keyof typeof hours): Art {
  const { sky, town, street, host, goods } = hours[hour];
  const frame = rect(0, 0, WIDTH, HEIGHT, 18, '#000');
  const layers = [
    rect(0, 0, WIDTH, HEIGHT, 0, verticalGradient(sky[0], sky[1])),
    group(skyline(WIDTH, 0, town, 'carnival'), { y: 268 }),
    wheel(382, 160, 118),
    tent(20, 150, CANDY[0]) + tent(186, 120, CANDY[2]) + tent(430, 130, CANDY[4]),
    path('M0 312Q345 292 690 312V340H0Z', verticalGradient(lighter(street, 0.3), street)),
    bunting(4, WIDTH, CANDY),
    rect(0, 0, 420, HEIGHT, 0, horizontalGradient(withAlpha(shadowColour(sky[0], 0), 0.5), withAlpha(sky[0], 0))),
    group(halfLengthPerson(host), { x: 570, y: 150, scale: 1.06 }),
    path('M400 340Q500 294 690 290V340Z', verticalGradient('#f2716a', '#c9485a')) +
      line('M400 341Q500 295 690 291', '#ffe6bd', 6) +
      drawEach(goods, (name, i) =>
        iconWithShadow(name, [474, 536, 644][i]!, [326, 322, 328][i]!, [0.8, 0.72, 1.1][i]!),
      ),
  ];
  return art(WIDTH, HEIGHT, clipEach(frame, layers));
}
