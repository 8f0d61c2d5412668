/** Texts about recruiting partners, the wish list, and exchanging tokens for partners. */
export const talentRecruitTexts = {
  p139: '擅长',
  p510: '活动已经结束',
  p836: '君子令兑换',
  p984: '招募{0}次后可以许愿（{1}/{2}）',
  w54: '佳人令兑换',
  w261: '伙伴兑换',
  xf50: '信物',
  z8: '招募概率',
  z27: '化为信物',
  sureRecruit: '再招募 {0} 次，金色伙伴必来',
  languageTalentRecruit: {
    toRecruit: '确定要招募吗',
    isSelected: '这位伙伴已经在心愿里了',
    wishIdFull: '心愿已经许满了',
    isRecruited: '这位伙伴今天已经来了，明天再许新的心愿吧',
  },
};
