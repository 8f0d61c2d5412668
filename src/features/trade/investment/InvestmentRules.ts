import type { RowOf } from '#data/ref/table';
import { eSpecialIndex } from '#framework/enums/investment';
import type { investmentRewardRef } from './tables';

type Rewards = RowOf<typeof investmentRewardRef>;

export const ORDERS = [1, 2, 3, 4, 5];

/** The part of a reward text that an order has. */
export const ofOrder = (text: string, order: number): string => text.split('#')[order - 1] ?? '';

const SPECIAL = {
  [eSpecialIndex.specialIndex1]: 'goldReward',
  [eSpecialIndex.specialIndex2]: 'expReward',
  [eSpecialIndex.specialIndex3]: 'connectionsReward',
  [eSpecialIndex.specialIndex4]: 'aurumReward',
  [eSpecialIndex.specialIndex5]: 'diamondReward',
} as const;

/** What a trade pays beside the reward of all. */
export const specialReward = (row: Rewards, specialIndex: eSpecialIndex, order: number): string =>
  ofOrder(row[SPECIAL[specialIndex]] ?? '', order);

// Payments

interface Step {
  readonly clickCount: number;
  readonly firstClickCount: number;
}

const clicksOf = ({ clickCount, firstClickCount }: Step, isFirst: boolean): number =>
  isFirst ? firstClickCount : clickCount;

/** How many payments a project takes. */
export const paymentsOf = (steps: readonly Step[], isFirst: boolean): number =>
  steps.reduce((sum, step) => sum + clicksOf(step, isFirst), 0);

/** To which step a payment belongs; before the first one, that is the first. Nothing past the last. */
export function stepAt<S extends Step>(steps: readonly S[], payment: number, isFirst: boolean): S | undefined {
  let sum = 0;
  return steps.find((step) => payment <= (sum += clicksOf(step, isFirst)));
}

// Automatic settlement

/** What is short before she can go on by herself, in the order in which she is told. */
export type Lack = 'counts' | 'capacity' | 'money' | 'cards';

interface Means {
  readonly counts: number;
  /** Projects that wait to be listed or rewarded, and how many may. */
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

export function lackOf(means: Means, { autoRefresh, autoNotFit }: Wishes): Lack | undefined {
  if (means.counts <= 0) return 'counts';
  if (means.waiting >= means.capacity) return 'capacity';
  if (means.money < means.cost) return 'money';
  return autoRefresh && !autoNotFit && means.cards <= 0 ? 'cards' : undefined;
}

// Partners

interface Partner {
  readonly guildId: number;
  readonly friend: boolean;
  /** 0 for a player. */
  readonly robotRefId: number;
  readonly invitedTime: number;
  readonly baseInfo: { readonly investmentOrder: number };
}

/** Whose project is the best to be listed with, for a member of this guild. */
export const partnerOrder = (guild: number) => {
  const isMate = ({ guildId }: Partner): boolean => guild > 0 && guildId === guild;
  return (a: Partner, b: Partner): number =>
    b.baseInfo.investmentOrder - a.baseInfo.investmentOrder ||
    Number(b.friend) - Number(a.friend) ||
    Number(isMate(b)) - Number(isMate(a)) ||
    Number(a.robotRefId > 0) - Number(b.robotRefId > 0) ||
    a.invitedTime - b.invitedTime;
};
