import { parseRewards } from '#data/item/rewardText';
import type { RowOf } from '#data/ref/table';
import type { dayTasks } from '#kit/activity/dayTasks';

/** Rows that several activities have alike, in the words of all activities, for client and world. */

/** The `most` of what nobody can have; 0 is no limit. */
export const NONE = -1;

/** Nothing else comes with it: once keys open nothing any more, a gift of them alone is worth nothing. */
export const bringsOnly = (reward: string, itemId: number): boolean =>
  parseRewards(reward).every(({ id, type }) => type === 1 && id === itemId);

interface Gift {
  readonly giftId: number;
  readonly desc: string;
  readonly cost: string;
  readonly buyLimit: number;
  readonly vipExp?: number;
}

/** What has a `charge` is given to who paid so much. A limit of 0 or less is none. */
export const giftOf = <G extends Gift>(gift: G) => {
  const { giftId: refId, desc: name, cost: price, buyLimit, vipExp: charge = 0, ...row } = gift;
  return { ...row, refId, name, price, most: Math.max(0, buyLimit), charge };
};

/** The kinds of gifts that say by their `type` what they are: for nothing, and for what she paid today. All others are sold. */
export const [FREE, PAID_TODAY] = [1, 3];

interface TypedGift {
  readonly type: number;
  readonly cost: string;
  readonly chargeVipExp: number;
  readonly productId?: number;
}

/** Without what a gift of its kind doesn't have, whatever else its row says. */
export const ofItsKind = <G extends TypedGift>(gift: G): G => ({
  ...gift,
  ...([FREE, PAID_TODAY].includes(gift.type) && { cost: '', productId: 0 }),
  ...(gift.type !== PAID_TODAY && { chargeVipExp: 0 }),
});

interface Ware {
  readonly cost: string;
  readonly count: number;
}

export const wareOf = <W extends Ware>({ cost: price, count: most, ...row }: W) => ({ ...row, price, most });

export const questOf = <Q extends { readonly typeDesc: string }>({ typeDesc: desc, ...row }: Q) => ({ ...row, desc });

export const dayQuestOf = ({ sevenDayGoalTaskRefId: refId, ...row }: RowOf<ReturnType<typeof dayTasks>>) => ({
  ...row,
  refId,
});
