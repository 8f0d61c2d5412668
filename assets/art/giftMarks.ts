import { starShape } from './kit';
import { blossom } from './ornaments';
import { brass, shadedPath, shadedRect } from './solids';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  drawMany,
  group,
  lighter,
  line,
  path,
  stroke,
  verticalGradient,
} from './svg';

const CORAL = '#f2606a';

/** Gift-shaped tag for an offer of limited time, 150 x 132. Views add the offer's name and the remaining time. */
export function giftTag(isChosen: boolean): Art {
  const tint = isChosen ? '#f8a93c' : '#9b8fe0';
  return art(
    150,
    132,
    line('M75 0V26', '#c98433', 5) +
      shadedPath('M75 30Q44 4 34 20Q32 36 75 36Q118 36 116 20Q106 4 75 30Z', isChosen ? CORAL : '#f7a6c0', 26) +
      shadedRect(8, 32, 134, 52, 14, tint) +
      shadedRect(14, 80, 122, 46, 12, darker(tint, 0.14)) +
      circle(75, 33, 9, isChosen ? '#ffe08a' : '#ffffff', stroke('#a5603c', 2)),
  );
}

/** Curved cord for the gift-shaped tags (`giftTag`), 750 x 184. Views move the tags along the curve. */
export const giftCord = (): Art => {
  const way = 'M0 3A494 494 0 0 0 750 3';
  return art(
    750,
    184,
    line(way, '#a5603c', 9) +
      line(way, brass, 5) +
      drawEach([-300, -162, 0, 162, 300], (x) =>
        blossom(375 + x, Math.sqrt(494 ** 2 - x ** 2) - 318, 17, '#ffb3c2', '#fff3c4'),
      ),
  );
};

/** Badge for the extra value of an offer, 190 x 190. Views write the number on it. */
export const extraValueBadge = (): Art =>
  art(
    190,
    190,
    group(
      drawMany(16, (i) => group(path('M-19 -66L0 -92L19 -66Z', '#c93552'), { turn: i * 22.5 })) +
        circle(0, 0, 76, '#c93552') +
        circle(0, 0, 72, verticalGradient('#ff8a7a', CORAL, '#d93c56')) +
        circle(0, 0, 64, 'none', stroke('#ffe08a', 4)) +
        path('M-52 -22Q-40 -54 0 -56Q40 -54 52 -22Q0 -40 -52 -22Z', '#ffffff50') +
        path(starShape(0, -46, 12), '#ffe08a'),
      { x: 95, y: 95 },
    ),
  );

/** Background of the selected tab in dialogs that offer several packs, 200 x 84. */
export const offerTab = (): Art =>
  art(200, 84, shadedRect(4, 4, 192, 76, 26, brass) + shadedRect(12, 11, 176, 60, 20, lighter(CORAL, 0.05)));
