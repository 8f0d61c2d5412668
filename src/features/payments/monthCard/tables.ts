import { table } from '#data/ref/table';

/** Month cards and permanent cards. The id is an `eMonthCardType`. */
export const monthlyCardRef = table('MonthlyCardRef', 'refId', {
  refId: 'int@getPassCard',
  name: 'text',
  productId: 'int',
  /** Product with a longer duration for a lower price per day; 0 = none. */
  productId2: 'int',
  /** Duration of each product; 0 = permanent. */
  days: 'int',
  days2: 'int',
  /** Rewards of the purchase, and of each day. */
  mainReward: 'reward',
  dailyReward: 'reward',
  /** HTML text. The lines of the permanent privilege are joined by "_". */
  desc: 'text',
  /** HTML text of the offer dialog. Lines are joined by "<br>". */
  desc1: 'text',
  /** The fourth number of the first entry changes prices or earnings in the story, in ten-thousandths. */
  effect: 'json',
  /** Bonus on the income of each shop, in ten-thousandths. */
  makeMoneyEffect: 'int',
  /** Icon of the item that the card saves or earns in the story. */
  icon: 'str@getItem',
  /** Ids of the functions that the card unlocks, joined by "_". */
  funcOpenRefIds: 'str',
});

/** Conditions for offering a card to players who don't have it. */
export const monthlyCardPushRef = table('MonthlyCardPushRef', 'refId', {
  refId: 'int>MonthlyCardRef',
  /** Completing `passStage` triggers the offer. The player's current stage must be beyond `pushStage`. */
  passStage: 'int>StageRef',
  pushStage: 'int>StageRef',
  /** Minimum payments of the day, in VIP experience. */
  rechargeAmount: 'int',
  dailyPushLimit: 'int',
  pushLimit: 'int',
});
