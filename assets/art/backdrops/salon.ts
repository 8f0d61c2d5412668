import { blossom } from '../ornaments';
import { chandelier, floorBoards, rug, tallWindow, wallPaper } from '../scenes/furniture';
import { shadedLine, shadedPath, shadedRect } from '../solids';
import { circle, drawEach, drawMany, ellipse, group, line, path, rect, stroke, verticalGradient } from '../svg';

const WIDTH = 750;
const FLOOR = 900;
const SILKS = ['#f79bb4', '#a98be6', '#f9b06a'] as const;

/** Folding screen with three panels of embroidered silk. `y` is the floor below it. */
const foldingScreen = (x: number, y: number, flip: boolean): string =>
  group(
    path('M-10 0H290L310 16H10Z', '#4a274030') +
      drawEach(SILKS, (silk, i) => {
        const [left, near, far] = [i * 92, i % 2 ? 0 : 18, i % 2 ? 18 : 0];
        const panel = (inset: number): string =>
          `M${left + inset} ${-600 + near + inset}L${left + 92 - inset} ${-600 + far + inset}V${far - inset - 10}L${left + inset} ${near - inset - 10}Z`;
        return (
          path(panel(0), verticalGradient('#c98a68', '#8f5a4c'), stroke('#6f4444', 3)) +
          path(panel(11), verticalGradient('#fffaf0', '#fbe3d6'), stroke('#f2c878', 3)) +
          line(`M${left + 30} -40Q${left + 76} -190 ${left + 34} -320T${left + 56} -540`, '#a5785e', 6) +
          line(`M${left + 52} -170L${left + 26} -216M${left + 40} -360L${left + 70} -410`, '#a5785e', 4) +
          drawMany(7, (j) =>
            blossom(
              left + 46 + Math.sin(j * 2.2 + i) * 21,
              -90 - j * 72,
              15 + (j % 3) * 4,
              j % 3 ? silk : '#ffffff',
              '#ffd98c',
            ),
          )
        );
      }),
    { x, y, flip },
  );

/** Embroidery frame with a half-finished flower */
const embroidery = (x: number, y: number): string =>
  group(
    ellipse(0, 4, 130, 15, '#4a274038') +
      shadedLine('M-104 0L-82 -250M104 0L82 -250M-98 -60H98', '#d9a070', 12) +
      shadedRect(-122, -286, 244, 176, 8, '#e0a878') +
      rect(-102, -268, 204, 140, 4, verticalGradient('#fffdf8', '#f9e6ee'), stroke('#b9785a', 2)) +
      drawEach([-90, -54, -18], (turn) =>
        group(path('M0 0Q-26 -26 0 -60Q26 -26 0 0Z', '#f07a94', stroke('#c4506c', 2)), { y: -198, turn }),
      ) +
      line('M0 -198Q30 -226 58 -212M0 -198Q34 -176 50 -152M0 -198V-142', '#c9a4b4', 3, 'stroke-dasharray="7 7"') +
      circle(0, -198, 11, '#ffd98c') +
      line('M44 -142L92 -196', '#8f9cc0', 4),
    { x, y },
  );

/** Porcelain vase with blossoming twigs, on a stool */
const vase = (x: number, y: number, tint: string): string =>
  group(
    ellipse(0, 4, 70, 11, '#4a274038') +
      shadedRect(-58, -120, 116, 18, 6, '#c98a68') +
      shadedLine('M-44 -100L-52 0M44 -100L52 0', '#b9785a', 9) +
      line('M0 -230Q-30 -310 -66 -350M0 -230Q10 -330 -8 -400M0 -230Q40 -300 76 -330', '#a5785e', 6) +
      drawEach(
        [
          [-66, -350, 22],
          [-40, -306, 17],
          [-8, -400, 23],
          [4, -340, 19],
          [76, -330, 22],
          [42, -292, 18],
          [-22, -270, 15],
          [22, -258, 14],
        ],
        ([bx = 0, by = 0, size = 0], i) => blossom(bx, by, size, i % 3 ? tint : '#fff6f4', '#ffd98c'),
      ) +
      shadedPath(
        'M-16 -234H16L14 -210Q48 -190 44 -158Q40 -122 26 -120H-26Q-40 -122 -44 -158Q-48 -190 -14 -210Z',
        '#d9e6f8',
      ) +
      blossom(0, -164, 20, '#7f9fdc', '#b9ccf0'),
    { x, y },
  );

/** Reception room of a lady, with embroidery all around. `air` is an SVG of the weather outside the window. */
export const salon = (cloth: string, air: string): string =>
  wallPaper(WIDTH, FLOOR, '#e4d6f8') +
  floorBoards(WIDTH, FLOOR, '#dba988') +
  tallWindow(275, 330, 200, 460, cloth, air) +
  foldingScreen(-58, 960, false) +
  foldingScreen(WIDTH + 58, 960, true) +
  chandelier(375, 170) +
  rug(375, 1240, 300, 96, cloth) +
  vase(92, 1140, '#f58fae') +
  embroidery(632, 1180);
