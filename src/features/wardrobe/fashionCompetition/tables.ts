import { table } from '#data/ref/table';

/** Weekly rounds of the fashion competition. A round without a row isn't held. */
export const fashionCompetitionRoundRef = table('FashionCompetitionRoundRef', 'round', {
  round: 'int',
  /** Whether the fashion competition is held in this round: 0 = no, above 0 = yes. */
  open: 'int',
  title: 'text',
  /** Ids of the recommended clothes, separated by commas. */
  recommend: 'str',
});

/** Rules of the fashion competition, the same for all rounds. The table has a single row. */
export const fashionCompetitionRef = table('FashionCompetitionRef', 'refId', {
  refId: 'int',
  /**
   * Time from which players can like entries, in seconds after Monday 0:00. If the server opened on a later day of this
   * week, likes begin `likeTime2` seconds after the start of that day instead.
   */
  likeTime: 'int',
  likeTime2: 'int',
  /** Number of likes that a player must give to earn `likeReward`. */
  likeRewardCount: 'int',
  likeReward: 'reward',
  /** Maximum number of friends that a player can like per day, without the VIP bonus. */
  friendLikeLimit: 'int',
  thanking: 'text',
});

/** Rewards of a round of the fashion competition, by final rank. */
export const fashionCompetitionRewardRef = table('FashionCompetitionRewardRef', 'refId', {
  refId: 'int',
  rank: 'str',
  reward: 'reward',
});
