import { table } from '#data/ref/table';

/** Settings and texts of an outfit event. The table has a single row. */
export const normalClothingConfigRef = table('normalClothingConfigRef', [], {
  suitRefId: 'int>ClothingSuitRef',
  systemDesc: 'text',
  /** Background behind the figure, if the suit has none of its own. */
  bg: 'str@getBgJpg',
  /**
   * Descriptions of the event. `desc1` and `desc2` are shown in the main view, `desc3` in the dialog that opens boxes.
   */
  desc1: 'text',
  desc2: 'text',
  desc3: 'text',
});

/** Tasks of an outfit event that offers an outfit piece by piece for tokens. */
export const normalClothingTaskRef = table('normalClothingTaskRef', 'refId', {
  refId: 'int',
  type: 'int',
  typeName: 'text',
  desc: 'text',
  /** Action that the task counts. `targetValue` is the required number. */
  finishCondition: 'goal',
  targetValue: 'int',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});

/** Goods that cost tokens (`needActive`). `place` 1: the whole suit, 2: its pieces in fixed order, 3: other goods. */
export const normalClothingExchangeRef = table('normalClothingExchangeRef', 'refId', {
  refId: 'int',
  place: 'int',
  needActive: 'reward',
  reward: 'reward',
  exchangeCount: 'int',
  buyType: 'int',
});

/** Goods for sale in the event's shop. Goods with a `useReward` are boxes, which contain that reward. */
export const normalClothingShopRef = table('normalClothingShopRef', 'idRef', {
  idRef: 'int',
  reward: 'reward',
  cost: 'reward',
  canBuyLimit: 'int',
  buyType: 'int',
  useReward: 'reward',
});

/** Packs in the event's shop. `type` 0: free. 1: for real money. 2: for items. */
export const normalClothingDirectRef = table('normalClothingDirectRef', 'refId', {
  refId: 'int',
  name: 'text',
  type: 'int',
  productId: 'int',
  cost: 'reward',
  reward: 'reward',
  limitCount: 'int',
  resetType: 'int',
});

/** Rewards for the event's ranking. Each row applies to the ranks from `rank1` to `rank2`. */
export const normalClothingRankRef = table('normalClothingRankRef', 'rank1', {
  rank1: 'int',
  rank2: 'int',
  reward: 'reward',
  designation: 'reward',
});
