import { table } from '#data/ref/table';

/** Cards that are bought once or for a time, by `eMonthCardType`. */
export const monthlyCardRef = table('MonthlyCardRef', 'refId', {
  refId: 'int@getPassCard',
  name: 'text',
  productId: 'int',
  /** A longer time for less a day; 0 for none. */
  productId2: 'int',
  /** How long each of them lasts; 0 is for ever. */
  days: 'int',
  days2: 'int',
  /** With the purchase, and once a day while it lasts. */
  mainReward: 'reward',
  dailyReward: 'reward',
  /** HTML; of the lifelong privilege its lines, joined by "_". */
  desc: 'text',
  /** Its lines, joined by "<br>". */
  desc1: 'text',
  /** The fourth number of the first entry changes what the story costs or brings, in ten-thousandths. */
  effect: 'json',
  /** What it adds to the income of each shop, in ten-thousandths. */
  makeMoneyEffect: 'int',
  /** What it saves or earns in the story. */
  icon: 'str@getItem',
  /** Functions that open with it, joined by "_". */
  funcOpenRefIds: 'str',
});

/** When a card is offered to those who have none. */
export const monthlyCardPushRef = table('MonthlyCardPushRef', 'refId', {
  refId: 'int>MonthlyCardRef',
  /** After this stage of the story, and to those who are beyond the other one. */
  passStage: 'int>StageRef',
  pushStage: 'int>StageRef',
  /** To those who have charged so much today, in VIP experience. */
  rechargeAmount: 'int',
  dailyPushLimit: 'int',
  pushLimit: 'int',
});
