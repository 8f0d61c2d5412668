import { table } from '#data/ref/table';
import { dayTasks } from '#kit/activity/dayTasks';

/** What is paid on a day, as it is written too, and what that brings; each day's gift for nothing is one of them. */
export const sevenHappyRef = table(
  'sevenHappyRef',
  { days: 'int', typeName: 'text', targetCharge: 'int', targetChargeShow: 'text', reward: 'reward' },
  'days',
  'targetCharge',
);
export const sevenHappyTaskRef = dayTasks('sevenHappyTaskRef');
export const sevenHappyShopRef = table(
  'sevenHappyShopRef',
  {
    refId: 'int',
    days: 'int',
    typeName: 'text',
    name: 'text',
    reward: 'reward',
    canPayCount: 'int',
    realPrice: 'reward',
    vipLevel: 'int',
  },
  'refId',
);
export const sevenHappyExchangeRef = table(
  'sevenHappyExchangeRef',
  { refId: 'int', needActive: 'reward', reward: 'reward', exchangeCount: 'int' },
  'refId',
);
