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

interface Celebration {
  readonly sound: string;
  /** Scale of the confetti. */
  readonly size: number;
  /** Shows a glow behind the popup. */
  readonly light?: boolean;
  /** Fireworks above the popup's title, each with a position and a delay in milliseconds. */
  readonly fireworks?: readonly (readonly [animation: string, x: number, y: number, delay: number])[];
}

const CELEBRATIONS = {
  /** Rewards of one or two common items */
  small: { sound: '5huodejiangli', size: 0.6 },
  /** Rewards that are neither `small` nor `rare`. Default of `celebrate`. */
  great: { sound: '5huodejiangli', size: 1, light: true },
  /** Rare items, such as partners and clothes */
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
} as const satisfies Readonly<Record<string, Celebration>>;

export type CelebrationLevel = keyof typeof CELEBRATIONS;

const RARE_TYPES: readonly number[] = [
  eITEM_TYPE.talent,
  eITEM_TYPE.clothes,
  eITEM_TYPE.suit,
  eITEM_TYPE.playerTitle,
  eITEM_TYPE.headPortrait,
];
/** Minimum quality at which vehicles and pets count as rare. */
const MIN_RARE_QUALITY: Readonly<Record<number, number>> = { [eITEM_TYPE.vehicle]: 4, [eITEM_TYPE.pet]: 4 };
const GOLDEN_QUALITY = 5;
const MAX_SMALL_ITEMS = 2;

/** Chooses the effects for a reward by the number and quality of its items. */
export function celebrationLevel(items: readonly ItemVO[]): CelebrationLevel {
  const isRare = ({ type, itemType, order }: ItemVO): boolean =>
    RARE_TYPES.some((kind) => kind === type || kind === itemType) || order >= (MIN_RARE_QUALITY[type] ?? Infinity);
  if (items.some(isRare)) return 'rare';
  return items.length <= MAX_SMALL_ITEMS && items.every(({ order }) => order < GOLDEN_QUALITY) ? 'small' : 'great';
}

/** Plays the sound and the visual effects of a reward popup. Rarer rewards get more effects. */
export function celebrate({ boxEffect, boxEffectFront }: Popup, joy: CelebrationLevel = 'great', sound?: string): void {
  const feast: Celebration = CELEBRATIONS[joy];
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
