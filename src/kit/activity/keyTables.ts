import { table } from '#data/ref/table';

/** Declares a design table of tasks that reward the player with keys. Draws in some lotteries cost keys. */
export const keyTaskTable = (name: string) =>
  table(name, 'refId', {
    refId: 'int',
    /** Day of the activity on which the task unlocks; 1 = first day. */
    days: 'int',
    desc: 'text',
    finishCondition: 'goal',
    targetLocation: 'str>GetAwayRef',
    reward: 'reward',
  });

/** Declares a design table of gifts that contain keys. Draws in some lotteries cost keys. */
export const keyGiftTable = (name: string) =>
  table(name, 'giftId', {
    giftId: 'int',
    /**
     * How players get the gift: 1 = free, 2 = for items or real money, 3 = free after spending enough real money today.
     * Higher types are bundles, which gift dialogs don't list.
     */
    type: 'int',
    desc: 'text',
    /** Maximum number of purchases per day; 0 = unlimited, but once a day for gifts of `type` 1. */
    buyLimit: 'int',
    cost: 'reward',
    productId: 'int',
    /** VIP experience that a player must get today by recharging to receive a gift of `type` 3. */
    chargeVipExp: 'int',
    reward: 'reward',
  });
