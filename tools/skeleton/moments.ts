import {
  circle,
  ellipse,
  group,
  line,
  path,
  radialGradient,
  seededRandom,
  stroke,
  verticalGradient,
} from '#assets/art/svg';
import { burst, clear, flash, fourPointedStar, icon, lightRing, opaque, petal, pop, scatter } from './effectParts';
import { keys, settle, swing } from './keys';
import { EffectBuilder } from './stage';

/** Effect for upgrades, such as of partners: a beam of light with rising arrows. */
export const upgradeEffect = (): EffectBuilder => {
  const beam = ellipse(0, 0, 110, 258, radialGradient('#fffbe8f0', '#ffe9a0b0@45', '#fff3c400'));
  const arrow = path(
    'M0 -26L30 6L16 6L16 26L-16 26L-16 6L-30 6Z',
    verticalGradient('#fff6c8', '#ffb93e'),
    stroke('#ffffff', 4),
  );
  const stage = new EffectBuilder()
    .picture('beam', beam, 224, 530, 0.6)
    .picture('ring', group(lightRing, { scale: 1 }), 150, 150, 1.3)
    .picture('arrow', arrow, 74, 64, 1.3)
    .picture('spark', fourPointedStar(16), 40, 40, 1.2)
    .put('beam', 'beam', { y: -150, color: clear });
  const motion = stage
    .motion('play')
    .bone(
      'beam',
      'scale',
      keys([
        [0, { x: 0.2, y: 0.3 }],
        [0.25, { x: 1.15, y: 1 }],
        [0.9, { x: 0.9, y: 1.1 }],
        [1.3, { x: 0.1, y: 1.3 }],
      ]),
    )
    .color('beam', [
      [0, clear],
      [0.15, opaque],
      [0.8, opaque],
      [1.3, clear],
    ]);
  stage.put('floor', null, { y: 70 });
  motion.bone('floor', 'scale', keys([[0, { x: 1, y: 0.36 }]]));
  for (const i of [0, 1]) {
    const name = `ring ${i}`;
    const start = i * 0.22;
    stage.put(name, 'ring', { parent: 'floor', color: clear });
    motion
      .bone(
        name,
        'scale',
        keys(
          [
            [start, { x: 0.3, y: 0.3 }],
            [start + 0.7, { x: 2.7, y: 2.7 }],
          ],
          settle,
        ),
      )
      .color(name, [
        [0, clear],
        [start, clear],
        [start + 0.08, opaque],
        [start + 0.7, clear],
      ]);
  }
  const roll = seededRandom('growth');
  const rise = (name: string, picture: string, x: number, start: number, height: number, scale: number): void => {
    stage.put(name, picture, { x, y: 60, scale, color: clear });
    motion
      .bone(
        name,
        'translate',
        keys(
          [
            [start, {}],
            [start + 0.8, { y: height }],
          ],
          settle,
        ),
      )
      .color(name, [
        [0, clear],
        [start, clear],
        [start + 0.12, opaque],
        [start + 0.5, opaque],
        [start + 0.8, clear],
      ]);
  };
  for (const [i, x] of [-96, 84, -34, 122, -132].entries()) {
    rise(`arrow ${i}`, 'arrow', x, 0.1 + i * 0.09, roll.between(190, 290), roll.between(0.6, 1));
  }
  for (let i = 0; i < 12; i++) {
    rise(
      `spark ${i}`,
      'spark',
      roll.between(-140, 140),
      roll.between(0, 0.5),
      roll.between(150, 380),
      roll.between(0.5, 1.1),
    );
  }
  return stage;
};

/** Coins that spring up and fall down again. */
export const coinsEffect = (): EffectBuilder => {
  const stage = new EffectBuilder()
    .picture('flash', flash, 204)
    .picture('coin', icon('coin', 58), 64, 64, 1.2)
    .picture('spark', fourPointedStar(16), 40, 40, 1.2);
  burst(stage, 'play', 'flash', 'flash', 0.4, 1.8, 0.45);
  const roll = seededRandom('coins');
  const motion = stage.motion('play');
  for (let i = 0; i < 16; i++) {
    const name = `coin ${i}`;
    const start = roll.between(0, 0.25);
    const [x, top] = [roll.between(-190, 190), roll.between(150, 300)];
    const spin = Array.from(
      { length: 7 },
      (_, step) => [start + step * 0.17, { x: step % 2 ? 0.25 : 1, y: 1 }] as const,
    );
    stage.put(name, 'coin', { color: clear, scale: roll.between(0.7, 1.1) });
    motion
      .bone(name, 'translate', [
        ...keys([[start, {}]], settle),
        ...keys([[start + 0.45, { x: x * 0.6, y: top }]], { curve: 0.5, c2: 0, c3: 0.9, c4: 0.7 }),
        ...keys([[start + 1.05, { x, y: -240 }]]),
      ])
      .bone(name, 'scale', keys(spin))
      .color(name, [
        [0, clear],
        [start, clear],
        [start + 0.06, opaque],
        [start + 0.85, opaque],
        [start + 1.05, clear],
      ]);
  }
  scatter(stage, 'play', { picture: 'spark', count: 10, reach: 210, length: 0.9 });
  return stage;
};

/** Prank that players can play on each other: an egg flies in and bursts. */
export const eggPrankEffect = (): EffectBuilder => {
  const edge = stroke('#e8cfa8', 4);
  const shell = path(
    'M0 -44C24 -44 36 -10 36 10C36 32 20 44 0 44C-20 44 -36 32 -36 10C-36 -10 -24 -44 0 -44Z',
    verticalGradient('#fffdf4', '#ffe9c8'),
    edge,
  );
  const splash = path(
    'M-20 -104C4 -134 34 -118 44 -88C74 -110 122 -92 108 -52C148 -40 150 12 112 22C128 62 92 96 60 78C58 120 60 168 42 170C26 170 30 126 18 96C-4 122 -44 116 -48 82C-52 100 -54 140 -68 138C-82 136 -76 96 -84 66C-124 64 -138 20 -104 -4C-132 -42 -104 -84 -64 -70C-58 -90 -40 -112 -20 -104Z',
    verticalGradient('#ffffff', '#fff4dc'),
    edge,
  );
  const yolk =
    ellipse(4, -6, 50, 46, radialGradient('#ffe27a', '#ffb52e'), stroke('#f29a1c', 4)) +
    ellipse(-12, -24, 13, 8, '#fff8d8c0');
  const stage = new EffectBuilder()
    .picture('splash', splash, 310, 360)
    .picture('yolk', yolk, 116, 108)
    .picture('shell', shell, 84, 100, 1.3)
    .picture('piece', path('M-14 8L-6 -12L4 -4L14 -8L8 12Z', '#fff6e2', edge), 40, 36, 1.2)
    .put('splash', 'splash', { color: clear })
    .put('yolk', 'yolk', { color: clear })
    .put('shell', 'shell');
  const hit = 0.42;
  const stays = [
    [0, clear],
    [hit, clear],
    [hit + 0.03, opaque],
    [1.7, opaque],
    [2.1, clear],
  ] as const;
  stage
    .motion('play')
    .bone(
      'shell',
      'translate',
      keys(
        [
          [0, { x: 330, y: -520 }],
          [hit, {}],
        ],
        {},
      ),
    )
    .bone(
      'shell',
      'rotate',
      keys(
        [
          [0, { angle: 0 }],
          [hit / 2, { angle: 170 }],
          [hit, { angle: 340 }],
        ],
        {},
      ),
    )
    .bone(
      'shell',
      'scale',
      keys(
        [
          [0, { x: 1.9, y: 1.9 }],
          [hit, { x: 0.9, y: 0.9 }],
        ],
        {},
      ),
    )
    .color('shell', [
      [0, opaque],
      [hit, opaque],
      [hit + 0.02, clear],
    ])
    .bone('splash', 'scale', pop(hit - 0.08, 1.1))
    .bone('yolk', 'scale', pop(hit - 0.04))
    .bone(
      'yolk',
      'translate',
      keys([
        [hit + 0.3, {}],
        [2.1, { y: -46 }],
      ]),
    )
    .bone(
      'splash',
      'translate',
      keys([
        [hit + 0.3, {}],
        [2.1, { y: -26 }],
      ]),
    )
    .color('splash', stays)
    .color('yolk', stays);
  scatter(stage, 'play', { picture: 'piece', count: 9, reach: 200, length: 0.8, from: hit, fall: 130 });
  return stage;
};

/** Prank that players can play on each other: lightning from a small, angry thundercloud. */
export const thunderPrankEffect = (): EffectBuilder => {
  const edge = stroke('#8a78b4', 5);
  const cloud =
    path(
      'M-112 50C-152 50 -156 -4 -116 -10C-120 -56 -62 -76 -36 -46C-18 -92 58 -86 62 -38C104 -56 142 -14 116 14C136 34 118 54 98 50Z',
      verticalGradient('#d9cdf2', '#a797d4'),
      edge,
    ) +
    line('M-52 -14L-24 -2M44 -14L16 -2', '#5c4a84', 7) +
    circle(-34, 10, 7, '#5c4a84') +
    circle(26, 10, 7, '#5c4a84') +
    path('M-16 34Q-4 22 8 34', 'none', stroke('#5c4a84', 6));
  const bolt = path(
    'M14 -110L-44 10H-6L-26 110L48 -22H10L36 -110Z',
    verticalGradient('#fffbe0', '#ffc93e'),
    stroke('#f39a2a', 5),
  );
  const stage = new EffectBuilder()
    .picture('flash', flash, 204)
    .picture('bolt', bolt, 110, 236)
    .picture('cloud', cloud, 300, 170)
    .picture('spark', fourPointedStar(18), 44, 44, 1.2);
  const motion = stage.motion('play');
  for (const [i, start] of [0.5, 1].entries()) {
    const name = `bolt ${i}`;
    const x = i ? 56 : -40;
    burst(stage, 'play', `flash ${i}`, 'flash', 1, 4.4, 0.4, start);
    stage.put(name, 'bolt', { x, y: 50, color: clear });
    motion
      .bone(
        name,
        'scale',
        keys([
          [start, { x: 1, y: 0.2 }],
          [start + 0.08, { x: 1.1, y: 1.1 }],
          [start + 0.35, { x: 0.9, y: 1 }],
        ]),
      )
      .color(name, [
        [0, clear],
        [start, clear],
        [start + 0.02, opaque],
        [start + 0.24, opaque],
        [start + 0.38, clear],
      ]);
    scatter(stage, 'play', { picture: 'spark', seed: name, count: 8, reach: 170, length: 0.6, from: start });
  }
  stage.put('cloud', 'cloud', { y: -120 });
  motion
    .bone('cloud', 'scale', [
      ...pop(0),
      ...keys([
        [1.7, { x: 1, y: 1 }],
        [1.95, { x: 0, y: 0 }],
      ]),
    ])
    .bone('cloud', 'rotate', swing(2, 5, { angle: 4 }));
  return stage;
};

/** Shown before a recruited partner appears: blossoms whirl into a light in the middle, which then bursts. */
export const recruitEffect = (): EffectBuilder => {
  const stage = new EffectBuilder()
    .picture('flash', flash, 204)
    .picture('ring', lightRing, 150, 150, 1.4)
    .picture('petal', petal, 34, 34, 1.6)
    .picture('spark', fourPointedStar(18), 44, 44, 1.2);
  const motion = stage.motion('play');
  const roll = seededRandom('arrival');
  const meet = 1.05;
  for (let i = 0; i < 34; i++) {
    const name = `drawn ${i}`;
    const start = roll.between(0, 0.5);
    const reach = roll.between(330, 470);
    const from = roll.between(0, 360);
    const at = (share: number) => {
      const turn = ((from + 200 * share) * Math.PI) / 180;
      const way = reach * (1 - share) ** 0.7;
      return { x: Math.cos(turn) * way, y: Math.sin(turn) * way };
    };
    stage.put(name, i % 3 ? 'petal' : 'spark', { color: clear, scale: roll.between(0.8, 1.7) });
    motion
      .bone(
        name,
        'translate',
        keys(
          [0, 0.2, 0.4, 0.6, 0.8, 1].map((share) => [start + (meet - start) * share, at(share)] as const),
          {},
        ),
      )
      .bone(
        name,
        'rotate',
        keys([
          [start, {}],
          [meet, { angle: roll.between(-300, 300) }],
        ]),
      )
      .color(name, [
        [0, clear],
        [start, clear],
        [start + 0.15, opaque],
        [meet - 0.05, opaque],
        [meet, clear],
      ]);
  }
  burst(stage, 'play', 'first', 'ring', 3.2, 0.2, 0.9, 0.1);
  burst(stage, 'play', 'light', 'flash', 0.5, 5.5, 0.6, meet - 0.1);
  // Play the last effects at the same time, to keep the animation short: the partner appears only after its end.
  burst(stage, 'play', 'last', 'ring', 0.4, 5.2, 0.55, meet);
  scatter(stage, 'play', { picture: 'spark', count: 16, reach: 380, length: 0.45, from: meet, seed: 'out' });
  scatter(stage, 'play', { picture: 'petal', count: 18, reach: 330, length: 0.45, from: meet, fall: 60, seed: 'fall' });
  return stage;
};
