import { starShape } from '#assets/art/kit';
import { word } from '#assets/art/lettering';
import { blossom } from '#assets/art/ornaments';
import {
  blurred,
  circle,
  group,
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from '#assets/art/svg';
import { activeCardEffect, attackEffect, battleStartEffect, buffEffect, debuffEffect } from './duels';
import {
  burst,
  clear,
  confettiColors,
  confettiStrip,
  flash,
  fourPointedStar,
  glow,
  icon,
  lightRing,
  opaque,
  petal,
  pop,
  rays,
  scatter,
  toRadians,
} from './effectParts';
import { fallingEffect, weathers } from './falling';
import { farmPlantsEffect, farmPlotUnlockEffect } from './farm';
import { keys, pulse, settle, swing } from './keys';
import { coinsEffect, eggPrankEffect, recruitEffect, thunderPrankEffect, upgradeEffect } from './moments';
import { outfitFailedEffect } from './outfitFailedEffect';
import { packetCaughtEffect, packetInBasketEffect, packetRainIntroEffect } from './spring';
import { EffectBuilder } from './stage';
import { investmentEffect } from './workshops';

type Design = () => EffectBuilder;

const tap: Design = () => {
  const stage = new EffectBuilder()
    .picture('wave', lightRing, 150)
    .picture('spark', fourPointedStar(13), 34, 34, 1.5)
    .picture('petal', petal, 34, 34, 1.5);
  burst(stage, 'tap', 'wave', 'wave', 0.1, 0.85, 0.42);
  scatter(stage, 'tap', { picture: 'petal', count: 5, reach: 52, length: 0.5, fall: 10 });
  scatter(stage, 'tap', { picture: 'spark', count: 4, reach: 40, length: 0.4 });
  return stage;
};

/** Loading indicator: a rotating plum blossom whose petals light up one after the other. */
const loading: Design = () => {
  const stage = new EffectBuilder()
    .picture('petal', group(petal, { scale: 2.3 }), 70, 70, 1.5)
    .picture('heart', circle(0, 0, 9, '#ffd36a', stroke('#fff6dc', 3)), 30, 30, 1.5)
    .put('flower', null);
  const length = 1.5;
  const motion = stage.motion('loading').bone(
    'flower',
    'rotate',
    keys(
      [
        [0, { angle: 0 }],
        [length / 2, { angle: -36 }],
        [length, { angle: -72 }],
      ],
      {},
    ),
  );
  for (let i = 0; i < 5; i++) {
    const turn = i * 72;
    const name = `petal ${i}`;
    const [x, y] = [Math.sin(toRadians(turn)) * 31, -Math.cos(toRadians(turn)) * 31];
    stage.put(name, 'petal', { parent: 'flower', x, y, turn });
    motion.bone(name, 'scale', pulse(length, 1, { x: 0.24, y: 0.24 }, i / 5)).color(
      name,
      [0, 0.25, 0.5, 0.75, 1].map((part) => {
        const light = 0.74 + 0.26 * Math.sin((part - i / 5) * 2 * Math.PI);
        return [
          part * length,
          `ffffff${Math.round(light * 255)
            .toString(16)
            .padStart(2, '0')}`,
        ] as const;
      }),
    );
  }
  stage.put('heart', 'heart');
  motion.bone('heart', 'scale', pulse(length, 2, { x: 0.12, y: 0.12 }));
  return stage;
};

const shrink = keys([
  [0, { x: 1, y: 1 }],
  [0.3, { x: 0, y: 0 }],
]);

/**
 * Rotating light behind rewards and other highlights, with separate animations for appearing, staying and disappearing.
 */
const halo: Design = () => {
  const stage = new EffectBuilder()
    // The glow is a soft gradient, so a low resolution is enough.
    .picture('glow', glow, 304, 304, 0.4)
    .picture('rays', rays, 600, 600, 0.6)
    .picture('spark', fourPointedStar(16), 40, 40, 1.2)
    .put('glow', 'glow', { scale: 1.9 })
    .put('rays', 'rays');
  const length = 8;
  const on = stage
    .motion('xunhuan')
    .bone(
      'rays',
      'rotate',
      keys(
        [
          [0, {}],
          [length / 3, { angle: -120 }],
          [(length * 2) / 3, { angle: -240 }],
          [length, { angle: -360 }],
        ],
        {},
      ),
    )
    .bone('rays', 'scale', pulse(length, 4, { x: 0.03, y: 0.03 }))
    .bone('glow', 'scale', pulse(length, 4, { x: 0.06, y: 0.06 }));
  const come = stage.motion('chuxian').bone('rays', 'scale', pop(0.05)).bone('glow', 'scale', pop(0));
  const go = stage.motion('xiaoshi').bone('rays', 'scale', shrink).bone('glow', 'scale', shrink);
  const roll = seededRandom('halo');
  for (let i = 0; i < 9; i++) {
    const name = `spark ${i}`;
    const angle = toRadians(i * 40 + roll.between(-12, 12));
    const reach = roll.between(150, 250);
    stage.put(name, 'spark', { x: Math.cos(angle) * reach, y: Math.sin(angle) * reach, scale: roll.between(0.6, 1.2) });
    on.bone(name, 'scale', pulse(length, 3 + (i % 3), { x: 0.9, y: 0.9 }, i / 9));
    come.bone(name, 'scale', pop(0.2 + i * 0.03));
    go.bone(name, 'scale', shrink);
  }
  return stage;
};

const celebration: Design = () => {
  const stage = new EffectBuilder()
    .picture('flash', flash, 204)
    .picture('wave', lightRing, 150, 150, 1.4)
    .picture('spark', fourPointedStar(18), 44, 44, 1.2)
    .picture('petal', petal, 34, 34, 1.4)
    .picture('strip', confettiStrip, 12, 22, 1.2);
  burst(stage, 'play', 'flash', 'flash', 0.4, 3, 0.5);
  burst(stage, 'play', 'wave', 'wave', 0.3, 3.4, 0.55);
  scatter(stage, 'play', { picture: 'strip', count: 22, reach: 330, length: 1.3, fall: 150, colors: confettiColors });
  scatter(stage, 'play', { picture: 'petal', count: 14, reach: 250, length: 1.3, fall: 90 });
  scatter(stage, 'play', { picture: 'spark', count: 12, reach: 290, length: 0.9 });
  return stage;
};

/** Firework: a rocket that rises and bursts into sparks. */
const fireworks: Design = () => {
  const stage = new EffectBuilder()
    .picture('flash', flash, 204)
    .picture(
      'spark',
      circle(0, 0, 20, radialGradient('#ffffff', '#ffffff90@35', '#ffffff00')) +
        fourPointedStar(17, '#ffffff', '#ffffff'),
      42,
    )
    .picture(
      'ray',
      path(
        'M0 -5Q46 -3 60 0Q46 3 0 5Q-40 2 -60 0Q-40 -2 0 -5Z',
        radialGradient('#ffffff', '#ffffffa0@50', '#ffffff20'),
      ),
      124,
      14,
    )
    .picture(
      'tail',
      path('M-5 0Q0 100 0 150Q0 100 5 0Q0 -10 -5 0Z', verticalGradient('#ffffff', '#ffe08a00')),
      16,
      310,
    );
  const one = (animation: string, reach: number, count: number, colors: readonly string[]): void => {
    const rise = 0.45;
    const tail = `${animation} tail`;
    const motion = stage.motion(animation);
    stage.put(tail, 'tail', { color: clear });
    const way = keys(
      [
        [0, { y: -reach * 1.7 }],
        [rise, { y: 0 }],
      ],
      settle,
    );
    motion.bone(tail, 'translate', way).color(tail, [
      [0, opaque],
      [rise * 0.8, opaque],
      [rise, clear],
    ]);
    burst(stage, animation, `${animation} flash`, 'flash', 0.4, reach / 80, 0.5, rise);
    for (let i = 0; i < count; i++) {
      const name = `${animation} ray ${i}`;
      const turn = (i * 360) / count;
      const [x, y] = [Math.cos(toRadians(turn)) * reach, -Math.sin(toRadians(turn)) * reach];
      const color = colors[i % colors.length]!;
      stage.put(name, 'ray', { turn, color: clear });
      motion
        .bone(
          name,
          'translate',
          keys(
            [
              [rise, { x: x * 0.1, y: y * 0.1 }],
              [rise + 0.7, { x, y }],
              [rise + 1.3, { x: x * 1.04, y: y - reach * 0.25 }],
            ],
            settle,
          ),
        )
        .bone(
          name,
          'scale',
          keys([
            [rise, { x: 0.3, y: 1 }],
            [rise + 0.2, { x: reach / 130, y: 1.2 }],
            [rise + 0.9, { x: 0.25, y: 0.8 }],
          ]),
        )
        .color(name, [
          [0, clear],
          [rise, clear],
          [rise + 0.06, color],
          [rise + 0.6, color],
          [rise + 1.2, clear],
        ]);
    }
    const sparks = { picture: 'spark', from: rise, colors };
    scatter(stage, animation, {
      ...sparks,
      seed: 'outer',
      count,
      reach: reach * 1.08,
      length: 1.5,
      fall: reach * 0.35,
    });
    scatter(stage, animation, {
      ...sparks,
      seed: 'inner',
      count: Math.round(count * 0.7),
      reach: reach * 0.6,
      length: 1.3,
      fall: reach * 0.25,
    });
  };
  one('dayanhua', 290, 30, ['ffd45aff', 'ff7f96ff', 'fff3c4ff']);
  one('xiaoyanhua1', 150, 18, ['ff7f96ff', 'ffd9e0ff']);
  one('xiaoyanhua2', 150, 18, ['62c4ffff', 'd9f3ffff']);
  one('xiaoyanhua3', 150, 18, ['b08cf5ff', 'ffe3a0ff']);
  return stage;
};

/** Light that runs around the frame of a rare item. */
const itemFrame: Design = () => {
  const frame = (width: number, blur: number, opacity: string): string =>
    rect(-57, -57, 114, 114, 20, 'none', `${stroke(`#ffffff${opacity}`, width)} ${blur ? blurred(blur) : ''}`);
  const stage = new EffectBuilder()
    .picture('edge', frame(9, 4, 'd0') + frame(3, 0, 'e0'), 160, 160, 1.2)
    .picture(
      'comet',
      circle(0, 0, 16, radialGradient('#ffffff', '#ffffff90@35', '#ffffff00')) +
        fourPointedStar(14, '#ffffff', '#ffffff'),
      56,
      56,
      1.2,
    );
  const colors = { zi: 'c792ff', huang: 'ffcf4a', hong: 'ff7d6e' };
  const sparks = { zi: 'f6ecffff', huang: 'fff7d6ff', hong: 'ffeae6ff' };
  const around = [
    [-57, -57],
    [57, -57],
    [57, 57],
    [-57, 57],
    [-57, -57],
  ] as const;
  const length = 2.4;
  for (const [tint, color] of Object.entries(colors)) {
    const light = `${color}ff`;
    const dim = `${color}70`;
    for (const kind of tint === 'zi' ? ['1'] : ['2', '1']) {
      const motion = stage.motion(`${tint}_${kind}`);
      const name = `${tint} ${kind}`;
      if (kind === '2') {
        stage.put(name, 'edge', { color: clear });
        motion
          .color(name, [
            [0, dim],
            [length / 2, light],
            [length, dim],
          ])
          .bone(name, 'scale', pulse(length, 1, { x: 0.02, y: 0.02 }, 0.25));
        continue;
      }
      for (const half of [0, 1]) {
        const comet = `${name} ${half}`;
        stage.put(comet, 'comet', { color: clear });
        const path = half ? around.map(([x, y]) => [-x, -y] as const) : around;
        motion
          .bone(
            comet,
            'translate',
            keys(
              path.map(([x, y], i) => [(i * length) / 4, { x, y: -y }] as const),
              {},
            ),
          )
          .color(comet, [
            [0, sparks[tint as keyof typeof colors]],
            [length, sparks[tint as keyof typeof colors]],
          ]);
      }
    }
  }
  return stage;
};

/** Tutorial: rings that spread from the point to tap. */
const touch: Design = () => {
  const stage = new EffectBuilder().picture('wave', lightRing, 150);
  burst(stage, 'point', 'wave', 'wave', 0.2, 1.1, 1.1);
  return stage;
};

/** Tutorial: rings that close in on the highlighted control. */
const focus: Design = () => {
  const stage = new EffectBuilder().picture('wave', lightRing, 150, 150, 1.4);
  for (const i of [0, 1]) {
    const name = `wave ${i}`;
    const start = i * 0.35;
    stage.put(name, 'wave', { color: clear });
    stage
      .motion('jijiao')
      .bone(
        name,
        'scale',
        keys(
          [
            [start, { x: 4.4, y: 4.4 }],
            [start + 0.6, { x: 1, y: 1 }],
          ],
          settle,
        ),
      )
      .color(name, [
        [0, clear],
        [start, clear],
        [start + 0.2, opaque],
        [start + 0.6, opaque],
        [start + 0.85, clear],
      ]);
  }
  return stage;
};

const stamped =
  (text: string, tint: string, middle = { x: 0, y: 0 }): Design =>
  () => {
    const letters = word(text, tint);
    const drawing = group(letters.body, { x: -letters.width / 2, y: -letters.height / 2 });
    const stage = new EffectBuilder(middle)
      .picture('word', drawing, letters.width + 24, letters.height + 24, 1.6)
      .picture('flash', flash, 204)
      .picture('spark', fourPointedStar(16), 40, 40, 1.2);
    burst(stage, 'play', 'flash', 'flash', 0.5, 2.4, 0.5, 0.16);
    scatter(stage, 'play', { picture: 'spark', count: 10, reach: 190, length: 0.8, from: 0.16 });
    stage.put('word', 'word', { turn: -7 });
    stage
      .motion('play')
      .bone(
        'word',
        'scale',
        keys([
          [0, { x: 3, y: 3 }],
          [0.18, { x: 1.2, y: 1.2 }],
          [0.26, { x: 1.4, y: 1.4 }],
          [1.6, { x: 1.4, y: 1.4 }],
        ]),
      )
      .color('word', [
        [0, clear],
        [0.1, opaque],
      ]);
    return stage;
  };

const packet =
  (opens: boolean): Design =>
  () => {
    const stage = new EffectBuilder()
      .picture('packet', icon('redPacket', 220), 230)
      .picture('glow', glow, 304)
      .picture('coin', icon('ingot', 56), 60, 60, 1.2)
      .picture('spark', fourPointedStar(16), 40, 40, 1.2)
      .put('glow', 'glow', { scale: 1.4 });
    if (opens) {
      stage.put('packet', 'packet');
      stage.motion('play').bone('packet', 'scale', pop(0));
      scatter(stage, 'play', { picture: 'coin', count: 10, reach: 230, length: 1, from: 0.2, fall: 160 });
      scatter(stage, 'play', { picture: 'spark', count: 12, reach: 260, length: 0.9, from: 0.2 });
      return stage;
    }
    stage.put('packet', 'packet');
    stage
      .motion('play')
      .bone(
        'packet',
        'rotate',
        keys([0, 8, -8, 6, -6, 3, 0, 0].map((angle, i) => [i === 7 ? 1.6 : i * 0.1, { angle }] as const)),
      )
      .bone('glow', 'scale', pulse(1.6, 1, { x: 0.08, y: 0.08 }));
    return stage;
  };

/** Story scenes: two dark eyelids that open over the whole screen. */
const openEye: Design = () => {
  const lid = path('M-420 -760H420V-40Q0 150 -420 -40Z', '#2e1828', blurred(10));
  const stage = new EffectBuilder()
    .picture('lid', lid, 900, 1560, 0.3)
    .put('upper', 'lid')
    .put('lower', 'lid', { turn: 180 });
  const open = (side: number) =>
    keys([0, 60, 20, 160, 120, 900].map((y, i) => [[0, 0.5, 0.8, 1.3, 1.6, 2.4][i]!, { y: y * side }] as const));
  stage.motion('play').bone('upper', 'translate', open(1)).bone('lower', 'translate', open(-1));
  return stage;
};

/** Star with a tail, which the game moves from one position to another. The star is at the origin. */
const trail: Design = () => {
  const stage = new EffectBuilder()
    .picture(
      'tail',
      path('M0 -16Q20 0 0 16Q-90 8 -170 0Q-90 -8 0 -16Z', radialGradient('#fff3c4', '#ffd45ac0@50', '#ffb84a40')),
      360,
      60,
    )
    .picture('star', path(starShape(0, 0, 24), '#fff8d8', stroke('#f7b83e', 3)), 60, 60, 1.3)
    .put('tail', 'tail')
    .put('star', 'star');
  stage
    .motion('fly')
    .bone(
      'star',
      'rotate',
      keys(
        [
          [0, {}],
          [0.3, { angle: 120 }],
          [0.6, { angle: 240 }],
          [0.9, { angle: 360 }],
        ],
        {},
      ),
    )
    .bone('tail', 'scale', pulse(0.9, 3, { x: 0.08, y: 0.14 }));
  return stage;
};

/** Blossoms that drift down, as a festive background. */
const petals: Design = () => {
  const stage = new EffectBuilder()
    .picture('petal', petal, 34, 34, 1.4)
    .picture('flower', blossom(0, 0, 18, '#f9a5b6', '#ffd98c'), 44, 44, 1.2);
  const roll = seededRandom('petals');
  const length = 6;
  for (let i = 0; i < 16; i++) {
    const name = `petal ${i}`;
    const start = (i * length) / 32;
    const [x, drift] = [roll.between(-340, 340), roll.between(-90, 90)];
    stage.put(name, i % 4 ? 'petal' : 'flower', { x, y: -420, color: clear, scale: roll.between(0.8, 1.5) });
    stage
      .motion('xunhuan')
      .bone(
        name,
        'translate',
        keys(
          [
            [start, {}],
            [start + length / 2, { x: drift, y: -840 }],
          ],
          {},
        ),
      )
      .bone(name, 'rotate', swing(length, 3, { angle: 70 }, i / 16))
      .color(name, [
        [0, clear],
        [start, clear],
        [start + 0.3, opaque],
        [start + length / 2 - 0.5, opaque],
        [start + length / 2, clear],
      ]);
  }
  return stage;
};

/** Sparkles along the left and right edges of a dialog. */
const glints: Design = () => {
  const stage = new EffectBuilder().picture('spark', fourPointedStar(16), 40, 40, 1.4);
  const roll = seededRandom('glints');
  const length = 4;
  for (let i = 0; i < 14; i++) {
    const name = `spark ${i}`;
    const x = (i % 2 ? 1 : -1) * roll.between(315, 355);
    stage.put(name, 'spark', { x, y: i * 44 - 286, scale: roll.between(0.5, 1.1) });
    stage.motion('xunhuan').bone(name, 'scale', pulse(length, 1, { x: 0.95, y: 0.95 }, (i * 5) / 14));
  }
  return stage;
};

/** Effect for each file path. The first matching pattern is used, and `celebration` for paths that match none. */
const designs: readonly (readonly [pattern: RegExp, design: Design])[] = [
  [/loading/, loading],
  [/click\//, tap],
  [/guide\/dianji/, touch],
  [/guide\/jujiao/, focus],
  [/daojukuang/, itemFrame],
  [/firework|yanhua/i, fireworks],
  [/openEye/, openEye],
  ...Object.entries(weathers).map(
    ([kind, weather]) => [new RegExp(`plot/${kind}$`), () => fallingEffect(kind, weather)] as const,
  ),
  [/tuowei/, trail],
  [/farm\/nc$/, farmPlantsEffect],
  [/farm\/nc_jiesuo/, farmPlotUnlockEffect],
  [/spring\/intro/, packetRainIntroEffect],
  [/spring\/caught/, packetCaughtEffect],
  [/spring\/gathered/, packetInBasketEffect],
  [/hongbao_0?1$/, packet(false)],
  [/hongbao/, packet(true)],
  [/stamp\/.*cg/, stamped('成功', '#f9a03c', { x: 158, y: -33 })],
  [/stamp\/.*sb/, stamped('失败', '#8a86b8', { x: 158, y: -33 })],
  [/shengli/, stamped('胜利', '#f9a03c')],
  [/dress\/score\/fail\//, outfitFailedEffect],
  [/fail\//, stamped('失败', '#8a86b8')],
  [/fightBegin/, battleStartEffect],
  [/fight\/attack/, attackEffect],
  [/fight\/select/, activeCardEffect],
  [/fight\/buff/, buffEffect],
  [/fight\/debuff/, debuffEffect],
  [/hbzm$/, recruitEffect],
  [/wjjhdx_rjd/, eggPrankEffect],
  [/wjjhdx_dl/, thunderPrankEffect],
  [/upgrade(?!\/spineBack)|gxts|ycsx_2/i, upgradeEffect],
  [/coin|jinbi|money/i, coinsEffect],
  [/zxrwtc_2/, glints],
  [/offline\/lxsy_2|weather|petal/i, petals],
  [/gxhd_2|xgnkq_1|zxrwtc_1|lxsy_1|ycsx_1|spineBack|xys_1|hbzm_wyd|gongxihuode/, halo],
];

/** Creates the effect (a skeletal animation) for a file path. Unknown paths get the `celebration` effect. */
export const createEffect = (path: string): EffectBuilder => {
  const [, trade] = /investment\/(\d+)\//.exec(path) ?? [];
  return trade ? investmentEffect(Number(trade)) : designFor(path)();
};

const designFor = (path: string): Design => designs.find(([pattern]) => pattern.test(path))?.[1] ?? celebration;
