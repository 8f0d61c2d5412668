import { table } from '#data/ref/table';

/** Weekly rounds of the fashion competition. A round without a row isn't held. */
export const fashionCompetitionRoundRef = table('FashionCompetitionRoundRef', 'round', {
  round: 'int',
  /** The round is held if this is above 0. */
  open: 'int',
  title: 'text',
  /** Ids of the recommended clothes, separated by commas. */
  recommend: 'str',
});

/** Rules of all rounds, in a single row. */
export const fashionCompetitionRef = table('FashionCompetitionRef', 'refId', {
  refId: 'int',
  /**
   * Start of the likes, in seconds after Monday 0:00. If the server opened later in the same week, `likeTime2` applies
   * instead, counted from the start of that day.
   */
  likeTime: 'int',
  likeTime2: 'int',
  /** Number of given likes that earn `likeReward`. */
  likeRewardCount: 'int',
  likeReward: 'reward',
  /** Maximum number of friends that a player can like per day, without the VIP bonus. */
  friendLikeLimit: 'int',
  thanking: 'text',
});

/** Rewards by rank. */
export const fashionCompetitionRewardRef = table('FashionCompetitionRewardRef', 'refId', {
  refId: 'int',
  rank: 'str',
  reward: 'reward',
});
