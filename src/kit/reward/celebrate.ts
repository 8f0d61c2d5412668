import type { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { eITEM_TYPE } from '#framework/enums/items';
import { GlobalRes } from '#kit/assets/GlobalRes';
import { MusicManager } from '../sound/MusicManager';

interface Popup {
  readonly boxEffect?: Node;
  readonly boxEffectFront: Node;
}

interface Feast {
  readonly sound: string;
  /** Of the confetti. */
  readonly size: number;
  /** Light that stays behind the popup. */
  readonly light?: boolean;
  /** Over its sign. */
  readonly fireworks?: readonly (readonly [animation: string, x: number, y: number, delay: number])[];
}

const FEASTS = {
  /** Twenty coins. */
  small: { sound: '5huodejiangli', size: 0.6 },
  /** A new shop. */
  great: { sound: '5huodejiangli', size: 1, light: true },
  /** What comes once in a while. */
  rare: {
    sound: '30jueseshengxing',
    size: 1.3,
    light: true,
    fireworks: [
      ['xiaoyanhua1', -170, -120, 250],
      ['xiaoyanhua3', 165, -165, 650],
      ['xiaoyanhua2', -10, -250, 1050],
    ],
  },
} as const satisfies Readonly<Record<string, Feast>>;

export type Joy = keyof typeof FEASTS;

const ONCE_IN_A_WHILE: readonly number[] = [
  eITEM_TYPE.talent,
  eITEM_TYPE.clothes,
  eITEM_TYPE.suit,
  eITEM_TYPE.playerTitle,
  eITEM_TYPE.headPortrait,
];
/** Plain ones come every day. */
const RARE_FROM: Readonly<Record<number, number>> = { [eITEM_TYPE.vehicle]: 4, [eITEM_TYPE.pet]: 4 };
const GOLDEN = 5;
const A_HANDFUL = 2;

/** How much there is to be glad of. */
export function joyOver(items: readonly ItemVO[]): Joy {
  const isRare = ({ type, itemType, order }: ItemVO): boolean =>
    ONCE_IN_A_WHILE.some((kind) => kind === type || kind === itemType) || order >= (RARE_FROM[type] ?? Infinity);
  if (items.some(isRare)) return 'rare';
  return items.length <= A_HANDFUL && items.every(({ order }) => order < GOLDEN) ? 'small' : 'great';
}

/** A popup opens with a sound, confetti and, for more than a trifle, a light behind it. */
export function celebrate({ boxEffect, boxEffectFront }: Popup, joy: Joy = 'great', sound?: string): void {
  const feast: Feast = FEASTS[joy];
  MusicManager.ins().playSound(sound ?? feast.sound);
  const confetti = boxEffectFront.addChild(new Skeleton()).scale(feast.size);
  confetti.load('effect/itemRewardNew/gxhd_3.sk', null, false).play();
  if (!boxEffect) return;
  if (feast.light && boxEffect.numChildren === 0)
    boxEffect.addChild(new Skeleton()).load(GlobalRes.it.path('rewardAni'));
  for (const [animation, x, y, delay] of feast.fireworks ?? []) {
    const firework = boxEffect.addChild(new Skeleton()).pos(x, y);
    firework.timer(delay, () => firework.load('effect/fireWorks/qdyh_1.sk', null, false).play(animation));
  }
}
