import { table } from '#data/ref/table';

/** What is paid on a day, and what that brings; each day's gift for nothing is one of them. */
export const sevenHappyRef = table(
  'sevenHappyRef',
  {
    days: 'int',
    typeName: 'text',
    targetCharge: 'int',
    /** As it is written. */
    targetChargeShow: 'text',
    reward: 'reward',
  },
  'days',
  'targetCharge',
);

export const sevenHappyTaskRef = table(
  'sevenHappyTaskRef',
  {
    sevenDayGoalTaskRefId: 'int',
    type: 'int',
    days: 'int',
    typeName: 'text',
    desc: 'text',
    finishCondition: 'json',
    reward: 'reward',
    targetLocation: 'int>GetAwayRef',
  },
  'sevenDayGoalTaskRefId',
);

export const sevenHappyShopRef = table(
  'sevenHappyShopRef',
  {
    refId: 'int',
    days: 'int',
    typeName: 'text',
    name: 'text',
    canPayCount: 'int',
    realPrice: 'reward',
    reward: 'reward',
    vipLevel: 'int',
  },
  'refId',
);

export const sevenHappyExchangeRef = table(
  'sevenHappyExchangeRef',
  { refId: 'int', needActive: 'reward', reward: 'reward', exchangeCount: 'int' },
  'refId',
);
