import { table } from '#data/ref/table';

/** Declares the table of tasks that reward keys, in a lottery that is paid with keys. */
export const keyTaskTable = (name: string) =>
  table(name, 'refId', {
    refId: 'int',
    /** Day of the activity on which the task unlocks. */
    days: 'int',
    desc: 'text',
    finishCondition: 'goal',
    targetLocation: 'str>GetAwayRef',
    reward: 'reward',
  });

/** Declares the table of gifts that contain keys, in a lottery that is paid with keys. */
export const keyGiftTable = (name: string) =>
  table(name, 'giftId', {
    giftId: 'int',
    /** 1 = free, 2 = for items or money, 3 = for recharging today, higher = bundles that gift dialogs don't list. */
    type: 'int',
    desc: 'text',
    /** Limit per day. 0 = unlimited, but once for a free gift. */
    buyLimit: 'int',
    cost: 'reward',
    productId: 'int',
    /** Amount to recharge today for a gift of type 3, in VIP experience. */
    chargeVipExp: 'int',
    reward: 'reward',
  });
