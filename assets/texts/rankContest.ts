/** Contests for places. */
export const rankContest = {
  p173: '历史最高',
  p175: '攻略',
  p183: '名次',
  p184: '名字',
  p185: '未上榜',
  p186: '现在的伙伴总实力',
  p187: '开赛以来最高',
  p188: '超过最高纪录的部分计入成绩',
  p189: '现在的商铺总收益',
  p190: '开赛以来最高',
  p191: '超过最高纪录的部分计入成绩',
  p599: '名次',
  contests: '争先榜',
  contestReward: '名次奖励',
  memberReward: '会内奖励',
};
