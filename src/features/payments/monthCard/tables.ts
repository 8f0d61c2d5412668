import { table } from '#data/ref/table';

/** Month cards and permanent cards, which players buy for bonuses and daily rewards. The id is an `eMonthCardType`. */
export const monthlyCardRef = table('MonthlyCardRef', 'refId', {
  refId: 'int@getPassCard',
  name: 'text',
  productId: 'int',
  /** Product that gives the same card for a longer time at a lower price per day; 0 = none. */
  productId2: 'int',
  /**
   * Number of days for which the card is valid after buying `productId` (`days`) or `productId2` (`days2`); 0 =
   * permanent.
   */
  days: 'int',
  days2: 'int',
  /** Rewards that players get once with the purchase (`mainReward`), and every day (`dailyReward`). */
  mainReward: 'reward',
  dailyReward: 'reward',
  /** Description as HTML text. For the permanent privilege, it has several lines, joined by "_". */
  desc: 'text',
  /** Description in the dialog that offers the card, as HTML text. The lines are joined by "<br>". */
  desc1: 'text',
  /**
   * Effect of the card in the story. The fourth number of the first entry changes prices or earnings, in
   * ten-thousandths.
   */
  effect: 'json',
  /** Bonus that the card gives to the income of each shop, in ten-thousandths. */
  makeMoneyEffect: 'int',
  /** Icon of the item that players save or earn in the story with the card. */
  icon: 'str@getItem',
  /** Ids of the game features that the card unlocks, joined by "_". */
  funcOpenRefIds: 'str',
});

/** Conditions under which a card is offered to players who don't have it. */
export const monthlyCardPushRef = table('MonthlyCardPushRef', 'refId', {
  refId: 'int>MonthlyCardRef',
  /** The card is offered when the player completes `passStage`, if the player's current stage is beyond `pushStage`. */
  passStage: 'int>StageRef',
  pushStage: 'int>StageRef',
  /** Minimum total of the player's payments on the same day, in VIP experience. */
  rechargeAmount: 'int',
  dailyPushLimit: 'int',
  pushLimit: 'int',
});
