export const kfContestTexts = {
  t10: '本服名次',
  t11: '个人奖励',
  t12: '区服奖励',
  t13: '助力好礼',
  t14: '名次奖励',
  t15: '赛场闲话',
  x33: '{0}等 {1} 个区服的商会同台',
  x35: '商会榜',
  x36: '会内榜',
  x37: '商会奖励',
  x38: '会内奖励',
  y114: '掌柜榜',
  y115: '区服榜',
  /** Labels in the reward list of guild contests: rewards of the guild's president, and of the other members. */
  president: '会长',
  members: '会员',
};
