/** Texts of the guide and of the opening animation. */
export const guideTexts = {
  x19: '跳过阿梨的指点，自己试试吗？',
  x134: '要跳过开场故事吗？',
  film: {
    boat: '那年春天，她搭着一叶小船，回到了梅街。',
    street: '师父云姨的铺子关着门，街上静悄悄的。',
    key: '一把旧钥匙，是云姨留给她的全部家当。',
    lantern: '那一晚，霓裳坊的灯又亮了。',
  },
};
