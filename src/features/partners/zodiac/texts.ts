/** The sky over the four countries. */
export const zodiac = {
  kk12: '星宫',
  kk9: '圆满',
  c66: '星光：',
  c67: '前一颗星升到{0}级后可点亮',
  c68: '再圆满{0}座{1}的星宿，{2}便会升起',
  y183: '(+{0})',
  p806: '材料还不够，先去收集一些吧',
  t38: '加成',
};
