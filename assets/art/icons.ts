import { starShape } from './kit';
import { type Art, art, circle, darker, ellipse, group, lighter, line, lit, path, rect, stroke, vertical } from './svg';

// Every icon is drawn in a 100 x 100 box from these solids: lit from above, outlined in a dark tone of its own colour.

const outline = (tint: string): string => stroke(darker(tint, 0.5), 4);
const glaze = (tint: string): string => vertical(lighter(tint, 0.5), tint);
const solid = (d: string, tint: string): string => path(d, glaze(tint), outline(tint));
const slab = (x: number, y: number, w: number, h: number, r: number, tint: string): string =>
  rect(x, y, w, h, r, glaze(tint), outline(tint));
const ball = (x: number, y: number, r: number, tint: string): string =>
  circle(x, y, r, lit(lighter(tint, 0.65), tint), outline(tint));
const oval = (x: number, y: number, rx: number, ry: number, tint: string): string =>
  ellipse(x, y, rx, ry, glaze(tint), outline(tint));
const ink = (d: string, tint: string, width = 4): string => line(d, darker(tint, 0.5), width);
const shine = (d: string, width = 5): string => line(d, '#ffffffb8', width);
const petals = (x: number, y: number, r: number, tint: string, count = 5): string =>
  Array.from({ length: count }, (_, i) =>
    group(oval(0, -r * 0.62, r * 0.38, r * 0.46, tint), { x, y, turn: (i * 360) / count }),
  ).join('');

const coral = '#f47a78';
const gold = '#fbb437';
const mint = '#5cc48c';
const lilac = '#a98be6';
const sky = '#62b6ea';
const cream = '#ffeccb';
const wood = '#c98a5a';
const leaf = '#6cbf6a';
const steel = '#b8c4da';
const rose = '#f79bb4';

type DrawIcon = (tint: string) => string;
/** An icon and the colour it has when nobody asks for another. */
const icon = (tint: string, draw: DrawIcon): { tint: string; draw: DrawIcon } => ({ tint, draw });

const coinFace = (x: number, y: number, r: number, tint: string, mark: string): string =>
  ball(x, y, r, tint) +
  circle(x, y, r * 0.72, 'none', stroke(lighter(tint, 0.6), r * 0.09)) +
  mark +
  shine(`M${x - r * 0.55} ${y - r * 0.5}Q${x - r * 0.2} ${y - r * 0.86} ${x + r * 0.2} ${y - r * 0.8}`, r * 0.1);

const bottle = (body: string, tint: string, cap: string): string => slab(40, 14, 20, 16, 4, cap) + solid(body, tint);

const icons = {
  // Money
  coin: icon(gold, (t) => coinFace(50, 50, 40, t, rect(38, 38, 24, 24, 4, lighter(t, 0.75), outline(t)))),
  money: icon(
    mint,
    (t) =>
      group(slab(-38, -24, 76, 46, 8, darker(t, 0.15)), { x: 53, y: 58, turn: 6 }) +
      group(
        slab(-40, -25, 80, 48, 8, t) +
          rect(-33, -18, 66, 34, 5, 'none', stroke(lighter(t, 0.7), 2.5)) +
          coinFace(0, -1, 14, gold, ''),
        { x: 49, y: 46, turn: -8 },
      ),
  ),
  diamond: icon(
    '#7cc4f6',
    (t) =>
      solid('M28 16H72L92 40L50 90L8 40Z', t) +
      path('M28 16L36 40H8ZM72 16L64 40H92Z', '#ffffff70') +
      path('M36 40H64L50 90Z', '#ffffff50') +
      ink('M8 40H92M28 16L36 40L50 88L64 40L72 16M36 40L50 17L64 40', t, 2.5) +
      shine('M20 31L28 20'),
  ),
  ingot: icon(
    gold,
    (t) =>
      solid('M10 40Q22 62 50 62Q78 62 90 40Q96 80 72 84H28Q4 80 10 40Z', t) +
      oval(50, 44, 26, 18, lighter(t, 0.3)) +
      ellipse(50, 38, 16, 8, '#ffffff90') +
      shine('M20 66Q24 75 32 76'),
  ),
  ticket: icon(coral, (t) =>
    group(
      solid('M-42 -24H42V-8A9 9 0 0 0 42 10V26H-42V10A9 9 0 0 0 -42 -8Z', t) +
        line('M-16 -18V20', '#fffaee', 3, 'stroke-dasharray="5 6"') +
        path(starShape(13, 1, 15), '#fff3c4'),
      { x: 50, y: 50, turn: -14 },
    ),
  ),
  // Main screen
  bag: icon(
    coral,
    (t) =>
      line('M34 34V26Q34 10 50 10Q66 10 66 26V34', darker(t, 0.5), 9) +
      line('M34 34V26Q34 10 50 10Q66 10 66 26V34', lighter(t, 0.5), 3.5) +
      solid('M14 38Q15 30 24 30H76Q85 30 86 38L92 80Q92 91 80 91H20Q8 91 8 80Z', t) +
      path('M12 44H88L89 54Q50 74 11 54Z', lighter(t, 0.42), outline(t)) +
      coinFace(50, 62, 11, gold, '') +
      shine('M20 76L21 68'),
  ),
  home: icon(
    coral,
    (t) =>
      slab(62, 14, 13, 24, 3, wood) +
      slab(20, 44, 60, 46, 6, cream) +
      solid('M50 10L94 46Q96 54 88 54H12Q4 54 6 46Z', t) +
      slab(41, 62, 18, 28, 7, wood) +
      slab(26, 60, 11, 12, 3, sky) +
      slab(63, 60, 11, 12, 3, sky) +
      shine('M26 40L48 21'),
  ),
  shop: icon(
    coral,
    (t) =>
      slab(15, 40, 70, 50, 6, cream) +
      slab(24, 58, 22, 20, 4, sky) +
      slab(56, 56, 20, 34, 4, wood) +
      [0, 1, 2, 3, 4]
        .map((i) =>
          path(
            `M${8 + i * 16.8} 16H${24.8 + i * 16.8}V44A8.4 8.4 0 0 1 ${8 + i * 16.8} 44Z`,
            i % 2 ? '#fff6e6' : glaze(t),
            outline(t),
          ),
        )
        .join('') +
      shine('M14 22H20'),
  ),
  city: icon(
    sky,
    (t) =>
      slab(12, 40, 26, 50, 4, lilac) +
      slab(62, 32, 27, 58, 4, coral) +
      slab(34, 14, 32, 76, 5, t) +
      solid('M50 2L68 18H32Z', gold) +
      [26, 42, 58].map((y) => rect(41, y, 7, 9, 2, '#fff6cf') + rect(53, y, 7, 9, 2, '#fff6cf')).join('') +
      [50, 64].map((y) => rect(18, y, 6, 8, 2, '#fff6cf') + rect(72, y, 7, 8, 2, '#fff6cf')).join('') +
      slab(43, 74, 14, 16, 4, wood),
  ),
  partner: icon(
    coral,
    (t) =>
      solid('M10 92Q10 62 36 60H64Q90 62 90 92Z', t) +
      path('M40 58H60L50 78Z', '#fffaee', outline(t)) +
      ball(50, 36, 23, '#ffdcc4') +
      solid('M25 40Q20 8 50 8Q80 8 75 40Q70 24 54 22Q34 36 25 40Z', '#8b5a4a') +
      circle(42, 40, 3, '#5b3437') +
      circle(59, 40, 3, '#5b3437') +
      line('M46 49Q50 52 54 49', '#d0614f', 3),
  ),
  story: icon(
    lilac,
    (t) =>
      solid('M50 24Q28 10 8 18V80Q30 74 50 88Q70 74 92 80V18Q72 10 50 24Z', t) +
      solid('M50 26Q30 15 15 21V71Q34 68 50 78Q66 68 85 71V21Q70 15 50 26Z', cream) +
      ink('M50 26V78', wood, 3.5) +
      line('M23 34Q34 33 42 38M23 46Q34 45 42 50M58 38Q66 33 77 34M58 50Q66 45 77 46', '#d9b48c', 3.5) +
      path(starShape(68, 62, 9), coral),
  ),
  task: icon(
    gold,
    (t) =>
      solid('M24 14H78V76Q78 90 66 90H24Z', cream) +
      solid('M12 78H64Q64 90 74 90H24Q12 90 12 78Z', t) +
      oval(25, 18, 8, 9, t) +
      line('M38 34H66M38 48H66', '#d9b48c', 5) +
      line('M37 63L45 70L62 56', '#3fae75', 7) +
      shine('M30 30V66', 3),
  ),
  mail: icon(
    sky,
    (t) =>
      slab(8, 22, 84, 60, 10, t) +
      solid('M10 28L50 60L90 28Q88 22 82 22H18Q12 22 10 28Z', lighter(t, 0.5)) +
      ball(50, 56, 12, coral) +
      path('M50 63L43 55Q43 50 47 50Q50 51 50 53Q50 51 53 50Q57 50 57 55Z', '#fffaee'),
  ),
  friend: icon(
    rose,
    (t) =>
      group(
        ball(0, -18, 17, '#ffdcc4') +
          solid('M-26 28Q-26 4 0 4Q26 4 26 28Z', sky) +
          solid('M-18 -18Q-20 -38 0 -38Q20 -38 18 -18Q8 -26 -18 -18Z', '#6d4a5e'),
        { x: 66, y: 50 },
      ) +
      group(
        ball(0, -18, 18, '#ffdcc4') +
          solid('M-28 30Q-28 4 0 4Q28 4 28 30Z', t) +
          solid('M-19 -16Q-22 -40 0 -40Q22 -40 19 -16Q6 -28 -19 -16Z', '#a5664a'),
        { x: 34, y: 60 },
      ),
  ),
  chat: icon(
    mint,
    (t) =>
      solid('M14 14H86Q94 14 94 24V62Q94 72 84 72H46L26 90L28 72H16Q6 72 6 62V24Q6 14 14 14Z', t) +
      [30, 50, 70].map((x) => circle(x, 43, 6.5, '#fffaee')).join('') +
      shine('M16 34V26Q16 23 20 23H32'),
  ),
  setting: icon(
    steel,
    (t) =>
      [0, 45, 90, 135].map((turn) => group(slab(-9, -44, 18, 88, 6, t), { x: 50, y: 50, turn })).join('') +
      circle(50, 50, 32, glaze(t)) +
      circle(50, 50, 32, 'none', stroke(lighter(t, 0.6), 3)) +
      ball(50, 50, 13, '#fff3dc'),
  ),
  // Rewards
  gift: icon(
    coral,
    (t) =>
      slab(14, 44, 72, 46, 7, t) +
      slab(8, 30, 84, 20, 7, lighter(t, 0.25)) +
      rect(43, 30, 14, 60, 0, '#ffe08a', outline(gold)) +
      solid('M50 30Q22 30 24 16Q28 4 42 14Q50 22 50 30Q50 22 58 14Q72 4 76 16Q78 30 50 30Z', gold) +
      shine('M20 58V78'),
  ),
  chest: icon(
    wood,
    (t) =>
      solid('M10 46Q10 18 34 18H66Q90 18 90 46Z', t) +
      slab(10, 46, 80, 42, 7, t) +
      rect(24, 19, 9, 68, 0, '#ffd674', stroke(darker(gold, 0.4), 3)) +
      rect(67, 19, 9, 68, 0, '#ffd674', stroke(darker(gold, 0.4), 3)) +
      slab(40, 38, 20, 24, 5, gold) +
      circle(50, 48, 4, '#7a4a2a') +
      shine('M16 40Q18 26 22 25'),
  ),
  crown: icon(
    gold,
    (t) =>
      solid('M12 78L6 30L30 48L50 14L70 48L94 30L88 78Q50 88 12 78Z', t) +
      ball(50, 14, 7, coral) +
      ball(7, 29, 6, sky) +
      ball(93, 29, 6, sky) +
      ball(50, 66, 8, coral) +
      ball(28, 65, 5.5, mint) +
      ball(72, 65, 5.5, mint) +
      shine('M20 52L22 60'),
  ),
  vip: icon(
    gold,
    (t) =>
      solid('M50 6L88 18V50Q86 78 50 94Q14 78 12 50V18Z', t) +
      path('M50 16L79 25V50Q77 71 50 83Q23 71 21 50V25Z', vertical('#8a5ad0', '#5e3aa0')) +
      line('M31 38L50 66L69 38', '#ffe9a8', 10) +
      shine('M22 30V46', 4),
  ),
  trophy: icon(
    gold,
    (t) =>
      line('M26 24H10Q10 50 32 50M74 24H90Q90 50 68 50', darker(t, 0.5), 11) +
      line('M26 24H10Q10 50 32 50M74 24H90Q90 50 68 50', lighter(t, 0.3), 5) +
      slab(42, 60, 16, 20, 2, t) +
      solid('M22 10H78Q80 64 50 66Q20 64 22 10Z', t) +
      slab(26, 78, 48, 14, 5, wood) +
      path(starShape(50, 34, 14), '#fffbe0') +
      shine('M29 20Q29 40 35 50'),
  ),
  rank: icon(
    gold,
    (t) =>
      slab(36, 34, 28, 56, 5, t) +
      slab(8, 52, 28, 38, 5, sky) +
      slab(64, 60, 28, 30, 5, coral) +
      path(starShape(50, 18, 15), '#ffd94a', outline(t)) +
      line('M50 50V68M46 53L50 49', '#fffaee', 5),
  ),
  medal: icon(
    coral,
    (t) =>
      solid('M26 6H46L56 40L40 48ZM74 6H54L44 40L60 48Z', t) +
      coinFace(50, 63, 28, gold, path(starShape(50, 63, 16), '#fffbe0')),
  ),
  star: icon(gold, (t) => path(starShape(50, 53, 43), glaze(t), `${outline(t)}`) + shine('M34 42L42 39L46 28')),
  heart: icon(
    coral,
    (t) => solid('M50 88L14 52Q2 32 18 18Q36 6 50 28Q64 6 82 18Q98 32 86 52Z', t) + shine('M20 40Q18 28 28 25', 6),
  ),
  redPacket: icon('#ee5a56', (t) =>
    group(
      slab(-28, -40, 56, 80, 8, t) +
        solid('M-28 -32Q-28 -40 -20 -40H20Q28 -40 28 -32V-18Q0 6 -28 -18Z', lighter(t, 0.15)) +
        coinFace(0, -8, 12, gold, rect(-4, -12, 8, 8, 1, '#fff0b0', stroke('#b8651b', 2))),
      { x: 50, y: 50, turn: 8 },
    ),
  ),
  firework: icon(
    coral,
    (t) =>
      Array.from({ length: 10 }, (_, i) =>
        group(
          line('M0 -14V-30', [t, gold, sky, lilac, mint][i % 5] ?? t, 7) +
            circle(0, -40, 4.5, [t, gold, sky, lilac, mint][i % 5] ?? t),
          { x: 50, y: 50, turn: i * 36 },
        ),
      ).join('') + path(starShape(50, 50, 13), '#fff3a8', outline(gold)),
  ),
  // Time and information
  calendar: icon(
    coral,
    (t) =>
      slab(12, 18, 76, 72, 10, '#fffaf0') +
      solid('M12 42V28Q12 18 22 18H78Q88 18 88 28V42Z', t) +
      slab(28, 8, 9, 20, 4, steel) +
      slab(63, 8, 9, 20, 4, steel) +
      [0, 1, 2, 3, 4, 5]
        .map((i) => rect(24 + (i % 3) * 19, 52 + Math.floor(i / 3) * 17, 13, 11, 3, i === 4 ? coral : '#f0d3b0'))
        .join(''),
  ),
  clock: icon(
    sky,
    (t) =>
      ball(50, 52, 40, t) + circle(50, 52, 30, '#fffaf0') + ink('M50 34V52L63 60', t, 6) + circle(50, 52, 4, coral),
  ),
  hourglass: icon(
    gold,
    (t) =>
      solid('M26 18H74Q74 40 56 50Q74 60 74 82H26Q26 60 44 50Q26 40 26 18Z', '#d8ecfb') +
      path('M34 34H66Q60 44 50 49Q40 44 34 34ZM32 80Q36 68 50 64Q64 68 68 80Z', '#ffc24a') +
      slab(18, 8, 64, 13, 6, t) +
      slab(18, 79, 64, 13, 6, t),
  ),
  bell: icon(
    gold,
    (t) =>
      ball(50, 82, 9, wood) +
      solid('M50 12Q76 14 76 46Q76 62 88 72Q90 78 82 78H18Q10 78 12 72Q24 62 24 46Q24 14 50 12Z', t) +
      ball(50, 12, 6, t) +
      shine('M34 34Q36 24 44 22', 6),
  ),
  megaphone: icon(
    coral,
    (t) =>
      slab(30, 56, 15, 34, 6, wood) +
      solid('M14 36H40L78 12V78L40 58H14Q6 58 6 47Q6 36 14 36Z', t) +
      oval(79, 45, 10, 33, cream) +
      line('M40 38V57', lighter(t, 0.6), 4) +
      shine('M15 43H30'),
  ),
  chart: icon(
    mint,
    (t) =>
      slab(8, 10, 84, 76, 10, '#fffaf0') +
      slab(20, 54, 14, 22, 3, sky) +
      slab(43, 42, 14, 34, 3, gold) +
      slab(66, 28, 14, 48, 3, t) +
      line('M20 40L42 26L56 32L78 14', coral, 5) +
      path('M84 9L72 12L82 22Z', coral),
  ),
  book: icon(
    coral,
    (t) =>
      solid('M18 18Q18 8 28 8H82V76H26Q18 76 18 84Z', t) +
      solid('M26 76H82V92H26Q18 92 18 84Q18 76 26 76Z', cream) +
      slab(36, 22, 32, 20, 4, '#ffe9b8') +
      shine('M26 18V64', 4),
  ),
  map: icon(
    leaf,
    () =>
      solid('M8 22L36 12L64 24L92 14V78L64 88L36 76L8 86Z', '#ffefd0') +
      path('M36 12L64 24V88L36 76Z', '#f3d6ac') +
      line('M18 66Q28 44 44 52Q60 58 76 34', coral, 5, 'stroke-dasharray="7 8"') +
      solid('M76 40Q62 22 76 14Q90 22 76 40Z', coral) +
      circle(76, 25, 4, '#fffaee'),
  ),
  telescope: icon(
    lilac,
    (t) =>
      ink('M50 60L32 92M50 60L68 92', wood, 8) +
      group(
        slab(-42, -13, 34, 26, 5, t) + slab(-12, -16, 36, 32, 5, lighter(t, 0.2)) + slab(22, -19, 20, 38, 6, gold),
        { x: 50, y: 42, turn: -24 },
      ) +
      path(starShape(18, 20, 9), '#ffe08a'),
  ),
  search: icon(
    sky,
    (t) =>
      line('M62 62L86 86', darker(wood, 0.4), 17) +
      line('M62 62L86 86', wood, 9) +
      circle(42, 42, 32, darker(t, 0.5)) +
      circle(42, 42, 28, lighter(t, 0.3)) +
      circle(42, 42, 20, '#e9f7ff') +
      shine('M28 40Q30 29 41 28', 6),
  ),
  info: icon(sky, (t) => ball(50, 50, 40, t) + circle(50, 30, 6, '#fffaee') + line('M50 46V70', '#fffaee', 11)),
  exchange: icon(
    mint,
    (t) =>
      solid('M10 40Q12 16 42 16H62V6L90 26L62 46V34H42Q28 34 24 46Z', t) +
      solid('M90 60Q88 84 58 84H38V94L10 74L38 54V66H58Q72 66 76 54Z', coral),
  ),
  refresh: icon(
    mint,
    (t) =>
      line('M78 34A34 34 0 1 0 84 56', darker(t, 0.5), 17) +
      line('M78 34A34 34 0 1 0 84 56', lighter(t, 0.15), 9) +
      solid('M92 12V44H60Z', t),
  ),
  share: icon(sky, (t) => solid('M54 12L92 44L54 76V58Q24 56 10 84Q8 36 54 30Z', t)),
  lock: icon(
    gold,
    (t) =>
      line('M30 46V32Q30 12 50 12Q70 12 70 32V46', darker(steel, 0.5), 15) +
      line('M30 46V32Q30 12 50 12Q70 12 70 32V46', steel, 8) +
      slab(16, 44, 68, 46, 12, t) +
      circle(50, 62, 7, '#7a4a2a') +
      rect(47, 64, 6, 14, 3, '#7a4a2a') +
      shine('M25 56V74'),
  ),
  key: icon(
    gold,
    (t) =>
      slab(44, 44, 12, 48, 5, t) +
      slab(54, 68, 18, 9, 3, t) +
      slab(54, 82, 13, 9, 3, t) +
      ball(50, 28, 21, t) +
      circle(50, 28, 9, '#fff3dc', outline(t)),
  ),
  sound: icon(
    mint,
    (t) => solid('M8 36H28L54 14V86L28 64H8Z', t) + line('M66 34Q76 50 66 66M78 22Q96 50 78 78', darker(t, 0.3), 8),
  ),
  music: icon(
    lilac,
    (t) =>
      ink('M36 74V20L82 10V62', t, 11) +
      line('M36 74V20L82 10V62', t, 5) +
      oval(26, 76, 15, 12, t) +
      oval(72, 64, 15, 12, t),
  ),
  camera: icon(
    rose,
    (t) =>
      slab(30, 14, 34, 20, 6, t) +
      slab(8, 26, 84, 58, 12, t) +
      circle(50, 55, 21, '#fffaee', outline(t)) +
      ball(50, 55, 14, sky) +
      circle(78, 38, 4, '#fff3a8'),
  ),
  // Business
  briefcase: icon(
    wood,
    (t) =>
      line('M36 28V20Q36 12 44 12H56Q64 12 64 20V28', darker(t, 0.5), 10) +
      slab(8, 28, 84, 58, 10, t) +
      path('M10 44H90V50Q50 70 10 50Z', lighter(t, 0.35), outline(t)) +
      slab(42, 50, 16, 16, 4, gold) +
      shine('M17 62V76'),
  ),
  contract: icon(
    sky,
    (t) =>
      solid('M20 8H66L82 24V92H20Z', '#fffaf0') +
      solid('M66 8V24H82Z', t) +
      line('M32 34H68M32 46H68M32 58H54', '#dcc0a0', 4.5) +
      ball(64, 74, 12, coral) +
      path(starShape(64, 74, 7), '#fffaee'),
  ),
  hammer: icon(gold, (t) =>
    group(slab(-6, -16, 12, 62, 5, wood) + slab(-30, -38, 60, 28, 8, t), { x: 54, y: 48, turn: 34 }),
  ),
  scale: icon(
    gold,
    (t) =>
      slab(46, 16, 8, 66, 3, t) +
      slab(28, 80, 44, 11, 5, t) +
      ink('M14 26H86M18 28L8 54M18 28L30 54M82 28L70 54M82 28L92 54', t, 4) +
      solid('M4 54H34Q30 70 19 70Q8 70 4 54ZM66 54H96Q92 70 81 70Q70 70 66 54Z', t) +
      ball(50, 16, 8, coral),
  ),
  ship: icon(
    wood,
    (t) =>
      slab(47, 8, 6, 54, 2, darker(t, 0.2)) +
      solid('M54 12Q88 30 82 54H54Z', cream) +
      solid('M46 20Q20 34 20 54H46Z', coral) +
      solid('M6 60H94Q88 86 72 86H28Q12 86 6 60Z', t) +
      line('M12 92Q24 84 36 92T60 92T86 92', sky, 6),
  ),
  carriage: icon(
    coral,
    (t) =>
      solid('M16 34Q18 14 42 14H60Q84 14 86 34V62H16Z', t) +
      slab(30, 24, 18, 22, 5, '#fff3c4') +
      slab(56, 24, 16, 22, 5, '#fff3c4') +
      slab(8, 58, 84, 12, 5, gold) +
      ball(28, 76, 15, wood) +
      ball(74, 76, 15, wood) +
      circle(28, 76, 5, '#ffe9b8') +
      circle(74, 76, 5, '#ffe9b8'),
  ),
  silk: icon(
    rose,
    (t) =>
      solid('M10 40H78V74Q60 82 44 74T10 76Z', t) +
      oval(78, 40, 12, 26, darker(t, 0.1)) +
      oval(78, 40, 6, 14, cream) +
      slab(10, 14, 68, 28, 10, lighter(t, 0.15)) +
      line('M20 54Q36 62 52 54M20 64Q36 72 52 64', '#ffffffa0', 3.5),
  ),
  gear: icon(
    steel,
    (t) =>
      Array.from({ length: 4 }, (_, i) => group(slab(-8, -42, 16, 84, 5, t), { x: 50, y: 50, turn: i * 45 })).join('') +
      ball(50, 50, 28, t) +
      ball(50, 50, 11, gold),
  ),
  puzzle: icon(
    lilac,
    (t) => solid('M12 34H34Q28 14 44 12Q60 14 54 34H78V54Q96 50 96 66Q94 80 78 74V92H12Z', t) + shine('M21 46V62'),
  ),
  // Wardrobe
  dress: icon(
    rose,
    (t) =>
      solid('M36 10L42 20Q50 26 58 20L64 10L72 16L64 42Q88 66 90 84Q70 94 50 92Q30 94 10 84Q12 66 36 42L28 16Z', t) +
      line('M36 43Q50 49 64 43', '#fffaee', 6) +
      line('M34 58Q26 74 24 84M50 56V86M66 58Q74 74 76 84', '#ffffff80', 3.5) +
      petals(50, 43, 8, gold),
  ),
  hanger: icon(
    wood,
    (t) =>
      line('M50 40V32Q62 28 60 18Q56 8 46 12Q42 15 42 19', darker(steel, 0.4), 7) +
      solid('M50 38L92 66Q98 80 84 80H16Q2 80 8 66ZM50 52L26 68H74Z', t),
  ),
  shoes: icon(
    coral,
    (t) =>
      solid('M8 34Q22 44 40 40Q62 62 88 64Q96 70 92 78H58Q38 78 26 58V88H14V56Q4 46 8 34Z', t) +
      petals(66, 62, 8, gold) +
      shine('M32 49Q44 62 56 66', 4),
  ),
  hairpin: icon(
    gold,
    (t) =>
      group(slab(-42, -4, 84, 8, 4, t), { x: 54, y: 52, turn: 38 }) +
      petals(30, 32, 22, rose) +
      ball(30, 32, 7, gold) +
      line('M20 50V66M30 54V74', '#d9a04a', 3) +
      ball(20, 70, 4, coral) +
      ball(30, 78, 4, sky),
  ),
  fan: icon(
    rose,
    (t) =>
      solid('M50 84L8 42Q26 10 50 10Q74 10 92 42Z', t) +
      ink('M50 84L22 26M50 84L40 12M50 84L60 12M50 84L78 26', t, 2.5) +
      path('M50 84L32 66Q50 54 68 66Z', cream, outline(t)) +
      petals(50, 33, 11, '#fff0d8') +
      ball(50, 86, 6, gold),
  ),
  necklace: icon(
    sky,
    (t) =>
      line('M14 14Q18 62 50 66Q82 62 86 14', darker(gold, 0.4), 8) +
      line('M14 14Q18 62 50 66Q82 62 86 14', '#ffd674', 3.5) +
      solid('M50 58L66 72L50 94L34 72Z', t) +
      ball(28, 52, 5, '#fffaf0') +
      ball(72, 52, 5, '#fffaf0'),
  ),
  ring: icon(
    gold,
    (t) =>
      circle(50, 62, 27, 'none', stroke(darker(t, 0.5), 15)) +
      circle(50, 62, 27, 'none', stroke(lighter(t, 0.15), 8)) +
      solid('M36 8H64L74 20L50 42L26 20Z', '#7cc4f6') +
      path('M36 8L42 20H26ZM58 20L64 8L74 20Z', '#ffffff80'),
  ),
  perfume: icon(
    rose,
    (t) =>
      slab(38, 20, 24, 14, 4, gold) +
      ball(50, 13, 8, gold) +
      solid('M30 34H70Q90 44 86 68Q84 90 68 90H32Q16 90 14 68Q10 44 30 34Z', t) +
      path('M20 60Q50 50 80 60Q82 84 66 84H34Q18 84 20 60Z', darker(t, 0.12)) +
      shine('M26 50Q24 60 26 68', 6),
  ),
  mirror: icon(
    gold,
    (t) =>
      slab(43, 62, 14, 32, 6, t) +
      ball(50, 38, 32, t) +
      circle(50, 38, 23, vertical('#e6f6ff', '#a9d8f4'), outline(t)) +
      line('M38 46L54 24M48 50L60 34', '#ffffffd0', 5),
  ),
  brush: icon(lilac, (t) =>
    group(
      slab(-6, -44, 12, 50, 6, wood) + slab(-9, 0, 18, 14, 3, gold) + solid('M-10 14H10Q12 32 0 46Q-12 32 -10 14Z', t),
      { x: 50, y: 48, turn: 32 },
    ),
  ),
  scissors: icon(
    steel,
    (t) =>
      ink('M32 70L66 12M68 70L34 12', t, 13) +
      line('M32 70L66 12M68 70L34 12', lighter(t, 0.4), 6) +
      circle(28, 78, 12, 'none', stroke(darker(coral, 0.4), 11)) +
      circle(28, 78, 12, 'none', stroke(coral, 6)) +
      circle(72, 78, 12, 'none', stroke(darker(coral, 0.4), 11)) +
      circle(72, 78, 12, 'none', stroke(coral, 6)),
  ),
  // Sweet things
  tea: icon(
    mint,
    (t) =>
      line('M76 46H84Q94 48 92 58Q88 70 74 68', darker(t, 0.5), 9) +
      solid('M14 38H80Q82 80 60 84H34Q12 80 14 38Z', t) +
      oval(47, 39, 33, 9, '#c98a4a') +
      slab(22, 84, 50, 8, 4, cream) +
      line('M36 26Q30 18 37 10M52 26Q46 18 53 10', '#ffffff', 5),
  ),
  cake: icon(
    rose,
    (t) =>
      solid('M14 54H86V80Q86 90 76 90H24Q14 90 14 80Z', cream) +
      solid('M10 52Q10 32 30 32H70Q90 32 90 52Q86 66 76 56Q66 68 56 57Q44 68 34 56Q20 66 10 52Z', t) +
      ball(50, 24, 11, '#ee4d56') +
      line('M52 14Q56 6 64 8', '#6cae62', 4),
  ),
  candy: icon(
    coral,
    (t) =>
      solid('M26 44L6 30V70L26 56ZM74 44L94 30V70L74 56Z', gold) +
      ball(50, 50, 26, t) +
      line('M34 38Q50 46 38 68M54 28Q66 46 56 72', '#fffaeec0', 6),
  ),
  potion: icon(
    lilac,
    (t) =>
      bottle('M40 28H60V42Q84 54 82 74Q78 92 50 92Q22 92 18 74Q16 54 40 42Z', '#e6f2fb', wood) +
      path('M22 68Q50 58 78 68Q78 88 50 88Q22 88 22 68Z', glaze(t)) +
      circle(42, 76, 4, '#ffffffa0') +
      circle(58, 72, 5, '#ffffffa0'),
  ),
  fruit: icon(
    coral,
    (t) =>
      ball(50, 58, 34, t) + line('M50 28Q48 16 56 8', '#7a4a2a', 6) + solid('M54 22Q66 6 86 14Q76 32 54 22Z', leaf),
  ),
  // Garden, home and company
  flower: icon(
    rose,
    (t) =>
      line('M50 58Q50 78 46 94', '#4f9a55', 7) +
      solid('M48 82Q60 64 80 70Q72 88 48 84Z', leaf) +
      petals(50, 40, 34, t) +
      ball(50, 40, 12, gold),
  ),
  leaf: icon(
    leaf,
    (t) => solid('M14 86Q6 20 88 12Q92 84 30 80Z', t) + ink('M14 90Q34 56 66 34', t, 4) + shine('M24 58Q30 36 52 27'),
  ),
  tree: icon(
    leaf,
    (t) =>
      slab(43, 58, 14, 34, 5, wood) +
      ball(30, 48, 22, t) +
      ball(70, 48, 22, t) +
      ball(50, 32, 26, t) +
      circle(38, 30, 4, coral) +
      circle(62, 42, 4, coral) +
      circle(30, 50, 4, coral),
  ),
  sprout: icon(
    leaf,
    (t) =>
      solid('M10 74Q50 56 90 74Q90 90 76 90H24Q10 90 10 74Z', wood) +
      line('M50 70V40', '#4f9a55', 7) +
      solid('M50 44Q44 16 14 20Q18 46 50 44ZM50 38Q58 10 88 16Q82 40 50 38Z', t),
  ),
  water: icon(
    sky,
    (t) =>
      solid('M24 36H66V84Q66 90 60 90H30Q24 90 24 84Z', t) +
      line('M66 52L88 30M66 76Q86 72 84 50', darker(t, 0.5), 6) +
      line('M30 36Q32 16 45 16Q58 16 60 36', darker(t, 0.5), 7) +
      circle(90, 42, 3, sky) +
      shine('M32 48V74'),
  ),
  pet: icon(
    '#f6b26b',
    (t) =>
      solid('M16 14L38 26Q50 22 62 26L84 14Q90 34 84 50Q88 86 50 88Q12 86 16 50Q10 34 16 14Z', t) +
      ellipse(50, 68, 22, 15, '#fff3dc') +
      circle(35, 52, 6, '#5b3437') +
      circle(65, 52, 6, '#5b3437') +
      circle(37, 50, 2, '#fff') +
      circle(67, 50, 2, '#fff') +
      path('M45 61H55L50 67Z', coral) +
      line('M50 67Q44 74 40 70M50 67Q56 74 60 70', '#8a5540', 3) +
      line('M12 58L26 60M88 58L74 60', '#8a5540', 3),
  ),
  paw: icon(
    rose,
    (t) =>
      solid('M50 48Q70 50 76 72Q76 90 58 84Q50 81 42 84Q24 90 24 72Q30 50 50 48Z', t) +
      oval(20, 44, 10, 13, t) +
      oval(39, 25, 10, 14, t) +
      oval(61, 25, 10, 14, t) +
      oval(80, 44, 10, 13, t),
  ),
  fish: icon(
    sky,
    (t) =>
      solid('M70 50L94 28V74Z', gold) +
      solid('M6 50Q26 18 74 48V54Q26 84 6 50Z', t) +
      circle(24, 47, 5, '#5b3437') +
      line('M40 36Q48 50 40 64', '#ffffff90', 4),
  ),
  sofa: icon(
    lilac,
    (t) =>
      slab(20, 18, 60, 46, 14, t) +
      slab(14, 50, 72, 28, 10, lighter(t, 0.2)) +
      slab(6, 38, 18, 42, 9, t) +
      slab(76, 38, 18, 42, 9, t) +
      slab(16, 78, 9, 12, 3, wood) +
      slab(75, 78, 9, 12, 3, wood),
  ),
  lantern: icon(
    '#ee5a56',
    (t) =>
      line('M50 6V18M50 80V92M42 82V94M58 82V94', '#d9a04a', 4) +
      oval(50, 49, 38, 29, t) +
      ellipse(50, 49, 20, 28, 'none', stroke('#ffd98a', 3)) +
      line('M50 21V77', '#ffd98a', 3) +
      slab(32, 14, 36, 11, 4, gold) +
      slab(32, 73, 36, 11, 4, gold),
  ),
  bouquet: icon(
    rose,
    (t) =>
      petals(30, 34, 19, t) +
      petals(70, 34, 19, lilac) +
      petals(50, 22, 20, gold) +
      ball(30, 34, 6, gold) +
      ball(70, 34, 6, '#fff3c4') +
      ball(50, 22, 6, coral) +
      solid('M20 46Q50 60 80 46L58 90H42Z', cream) +
      solid('M34 66Q50 74 66 66L60 78Q50 82 40 78Z', coral),
  ),
  guild: icon(
    coral,
    (t) => slab(20, 6, 7, 88, 3, wood) + solid('M27 12H88L76 34L88 56H27Z', t) + coinFace(50, 34, 13, gold, ''),
  ),
  temple: icon(
    coral,
    (t) =>
      slab(18, 44, 64, 40, 3, cream) +
      [24, 44, 64].map((x) => slab(x, 46, 11, 38, 3, '#f09a84')).join('') +
      slab(8, 82, 84, 10, 4, steel) +
      solid('M50 8Q62 28 96 34Q92 48 80 46H20Q8 48 4 34Q38 28 50 8Z', t),
  ),
  // Strength and contest
  power: icon(gold, (t) => solid('M58 4L16 56H44L36 96L84 40H54Z', t) + shine('M48 22L32 44', 5)),
  duel: icon(
    coral,
    (t) =>
      group(slab(-5, 12, 10, 34, 4, wood) + solid('M0 -46L10 -30V14H-10V-30Z', steel) + slab(-18, 10, 36, 9, 4, t), {
        x: 50,
        y: 50,
        turn: 40,
      }) +
      group(slab(-5, 12, 10, 34, 4, wood) + solid('M0 -46L10 -30V14H-10V-30Z', steel) + slab(-18, 10, 36, 9, 4, t), {
        x: 50,
        y: 50,
        turn: -40,
      }),
  ),
  shield: icon(
    sky,
    (t) =>
      solid('M50 6Q70 20 90 18Q94 74 50 94Q6 74 10 18Q30 20 50 6Z', t) +
      path('M50 18V82Q80 66 79 28Q62 28 50 18Z', '#ffffff50') +
      path(starShape(50, 48, 17), '#ffe08a', outline(gold)),
  ),
  charm: icon(
    rose,
    (t) =>
      solid('M50 90L16 54Q6 36 20 24Q36 12 50 32Q64 12 80 24Q94 36 84 54Z', t) +
      path(starShape(78, 22, 15), '#ffe08a', outline(gold)) +
      shine('M24 46Q22 36 31 32', 6),
  ),
  wisdom: icon(
    lilac,
    (t) =>
      slab(39, 72, 22, 18, 5, steel) +
      ball(50, 42, 33, '#ffe08a') +
      line('M42 70V52L36 44M58 70V52L64 44', '#c97b2a', 4) +
      path(starShape(50, 34, 10), t),
  ),
  speech: icon(
    mint,
    (t) =>
      solid('M10 16H66Q74 16 74 24V50Q74 58 66 58H36L20 72V58H10Q4 58 4 50V24Q4 16 10 16Z', t) +
      solid('M44 44H88Q96 44 96 52V72Q96 80 88 80H84V92L70 80H44Q36 80 36 72V52Q36 44 44 44Z', cream) +
      line('M48 58H84M48 68H74', '#d9b48c', 4.5),
  ),
  moon: icon(
    gold,
    (t) =>
      solid('M62 8Q26 20 30 56Q36 86 74 86Q28 108 10 62Q2 16 62 8Z', t) +
      path(starShape(72, 36, 13), '#fff3a8', outline(t)),
  ),
  sun: icon(
    gold,
    (t) =>
      Array.from({ length: 8 }, (_, i) => group(solid('M-8 -32L0 -47L8 -32Z', t), { x: 50, y: 50, turn: i * 45 })).join(
        '',
      ) + ball(50, 50, 27, t),
  ),
};

export type IconName = keyof typeof icons;
export const iconNames = Object.keys(icons) as IconName[];

/** A 100 x 100 icon, in its own colour or another. */
export const iconArt = (name: IconName, tint: string = icons[name].tint): Art => art(100, 100, icons[name].draw(tint));
