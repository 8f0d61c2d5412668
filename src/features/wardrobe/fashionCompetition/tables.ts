import { table } from '#data/ref/table';

/** What a round of the competition is about. One that has no row isn't held. */
export const fashionCompetitionRoundRef = table('FashionCompetitionRoundRef', 'round', {
  round: 'int',
  /** Above 0 it is held. */
  open: 'int',
  title: 'text',
  /** Clothes that suit it, joined by commas. */
  recommend: 'str',
});

/** The rules of all rounds, in one row. */
export const fashionCompetitionRef = table('FashionCompetitionRef', 'refId', {
  refId: 'int',
  /** When likes open, in seconds from Monday on; in the week in which a server opened, from the day on which it did. */
  likeTime: 'int',
  likeTime2: 'int',
  /** So many likes given bring `likeReward`. */
  likeRewardCount: 'int',
  likeReward: 'reward',
  /** How many friends can be liked on a day, beside what the VIP level adds. */
  friendLikeLimit: 'int',
  thanking: 'text',
});

/** What the places of a round win. */
export const fashionCompetitionRewardRef = table('FashionCompetitionRewardRef', 'refId', {
  refId: 'int',
  rank: 'str',
  reward: 'reward',
});
