import type { RowOf } from '#data/ref/table';
import { eSpecialIndex } from '#framework/enums/investment';
import type { investmentRewardRef } from './tables';

type Rewards = RowOf<typeof investmentRewardRef>;

export const PROJECT_QUALITIES = [1, 2, 3, 4, 5];

/** Returns the part of a reward text for one quality: for quality 2, "b" in "a#b#c#d#e". */
export const rewardForQuality = (text: string, order: number): string => text.split('#')[order - 1] ?? '';

const SPECIAL = {
  [eSpecialIndex.specialIndex1]: 'goldReward',
  [eSpecialIndex.specialIndex2]: 'expReward',
  [eSpecialIndex.specialIndex3]: 'connectionsReward',
  [eSpecialIndex.specialIndex4]: 'aurumReward',
  [eSpecialIndex.specialIndex5]: 'diamondReward',
} as const;

/** Additional reward for listing a project on the market. The item depends on the trade, such as glassmaking. */
export const specialReward = (row: Rewards, specialIndex: eSpecialIndex, order: number): string =>
  rewardForQuality(row[SPECIAL[specialIndex]] ?? '', order);

interface Step {
  readonly clickCount: number;
  readonly firstClickCount: number;
}

const clicksOf = ({ clickCount, firstClickCount }: Step, isFirst: boolean): number =>
  isFirst ? firstClickCount : clickCount;

/** Number of payments that a project takes. A player's first project takes fewer. */
export const countPayments = (steps: readonly Step[], isFirst: boolean): number =>
  steps.reduce((sum, step) => sum + clicksOf(step, isFirst), 0);

/** Finds the comic panel for a number of payments; undefined if the comic has no panel for so many. */
export function findComicStep<S extends Step>(steps: readonly S[], payment: number, isFirst: boolean): S | undefined {
  let sum = 0;
  return steps.find((step) => payment <= (sum += clicksOf(step, isFirst)));
}

/** Resource that a player lacks for automatic investment: attempts, project capacity, money or project cards. */
export type MissingMeans = 'counts' | 'capacity' | 'money' | 'cards';

interface Means {
  readonly counts: number;
  /**
   * Number of finished projects that aren't listed on the market yet or have an unclaimed reward. `capacity` is the
   * maximum.
   */
  readonly waiting: number;
  readonly capacity: number;
  readonly money: number;
  readonly cost: number;
  readonly cards: number;
}

interface Wishes {
  readonly autoRefresh: boolean;
  readonly autoNotFit: boolean;
}

/** Finds the first resource that the player lacks for automatic investment, if any. */
export function findMissingMeans(means: Means, { autoRefresh, autoNotFit }: Wishes): MissingMeans | undefined {
  if (means.counts <= 0) return 'counts';
  if (means.waiting >= means.capacity) return 'capacity';
  if (means.money < means.cost) return 'money';
  return autoRefresh && !autoNotFit && means.cards <= 0 ? 'cards' : undefined;
}

// Other players' projects (`Partner`) that the player can choose for a joint market listing

interface Partner {
  readonly guildId: number;
  readonly friend: boolean;
  /** Above 0 if the project belongs to a robot without a player profile; 0 if it belongs to a player. */
  readonly robotRefId: number;
  readonly invitedTime: number;
  readonly baseInfo: { readonly investmentOrder: number };
}

/**
 * Comparator for other players' projects: highest quality first, then projects of friends and guild members. `guild` is
 * the id of the player's guild, or 0.
 */
export const compareOffersFor = (guild: number) => {
  const isMate = ({ guildId }: Partner): boolean => guild > 0 && guildId === guild;
  return (a: Partner, b: Partner): number =>
    b.baseInfo.investmentOrder - a.baseInfo.investmentOrder ||
    Number(b.friend) - Number(a.friend) ||
    Number(isMate(b)) - Number(isMate(a)) ||
    Number(a.robotRefId > 0) - Number(b.robotRefId > 0) ||
    a.invitedTime - b.invitedTime;
};
