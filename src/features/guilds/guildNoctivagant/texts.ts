/** Texts of the guild patrol: members show their outfits in the lantern street. */
export const guildNoctivagantTexts = {
  kk27: '{0}后开始',
  kk31: '今晚同游的会员',
  kk32: '我今晚的最高分',
  kk34: '已提醒',
  kk35: '提醒',
  kk36: '每天 {0} 至 {1}',
  p508: '第{0}名',
  newTitle: '新的一晚开始了，题目也换了',
  patrolScore: '{0} 分起',
  patrolMembers: '满 {0} 人',
  p765: '活动还没有开始',
} as const;
