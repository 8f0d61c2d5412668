import { table } from '#data/ref/table';

/** Month cards and permanent cards, which players buy for bonuses and daily rewards. The id is an `eMonthCardType`. */
export const monthlyCardRef = table('MonthlyCardRef', 'refId', {
  refId: 'int@getPassCard',
  name: 'text',
  productId: 'int',
  /** Product that gives the same card for a longer time at a lower price per day; 0 = none. */
  productId2: 'int',
  /** Days for which the card is valid: `days` with `productId`, `days2` with `productId2`. 0 = permanent. */
  days: 'int',
  days2: 'int',
  /** Rewards that players get once with the purchase (`mainReward`), and every day (`dailyReward`). */
  mainReward: 'reward',
  dailyReward: 'reward',
  /** Description as HTML text. Only the permanent privilege (`lifePrivilege`) has several lines, joined by "_". */
  desc: 'text',
  /** Description in the dialog that offers the card, as HTML text. The lines are joined by "<br>". */
  desc1: 'text',
  /** Effect in the story. Only `effect[0][3]` is used: the change of travel costs or found gold in ten-thousandths. */
  effect: 'json',
  /** Bonus that the card gives to the income of each shop, in ten-thousandths. */
  makeMoneyEffect: 'int',
  /** Icon of the currency that the card saves or adds in the story, such as gold. */
  icon: 'str@getItem',
  /** Ids of the game features that the card unlocks, joined by "_". */
  funcOpenRefIds: 'str',
});

/** Conditions under which a card is offered to players who don't have it. */
export const monthlyCardPushRef = table('MonthlyCardPushRef', 'refId', {
  refId: 'int>MonthlyCardRef',
  /** Completing the story stage `passStage` opens the offer. All offers also require that `pushStage` is completed. */
  passStage: 'int>StageRef',
  pushStage: 'int>StageRef',
  /** The card is only offered after payments of at least this total on the same day, in VIP experience. */
  rechargeAmount: 'int',
  dailyPushLimit: 'int',
  pushLimit: 'int',
});
