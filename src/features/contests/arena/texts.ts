/** Texts of the arena, where players challenge each other for ranks. The texts describe the battles as debates. */
export const arenaTexts = {
  p215: '第',
  p216: '场',
  p219: '席',
  p220: '小时',
  p227: '现在的座位',
  p228: '你说服了',
  p230: '你没能说过',
  p231: '，座位不变',
  p232: '来挑战，没能说过你',
  p233: '来挑战，换走了你的座位',
  p236: '合计',
  y155: '，换到了上面的座位',
  arenaFirst: '榜首 {0}',
  arenaPlace: '第{0}名',
  arenaFull: '已经攒满了',
};
