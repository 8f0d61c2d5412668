import { table } from '#data/ref/table';

/** A game whose draws take keys brings two tables that say where those come from. Tasks: some open each day. */
export const keyTasks = (name: string) =>
  table(name, 'refId', {
    refId: 'int',
    /** The day of the activity on which it opens. */
    days: 'int',
    desc: 'text',
    finishCondition: 'goal',
    targetLocation: 'str>GetAwayRef',
    reward: 'reward',
  });

/** And gifts, so many a day. */
export const keyGifts = (name: string) =>
  table(name, 'giftId', {
    giftId: 'int',
    /** 1 free, 2 for things or money, 3 for what she paid today. */
    type: 'int',
    desc: 'text',
    /** So many a day; 0 is no limit. */
    buyLimit: 'int',
    cost: 'reward',
    productId: 'int',
    /** In VIP experience. */
    chargeVipExp: 'int',
    reward: 'reward',
  });
