/** Texts of unlock conditions and of the player's progress towards them. */
export const funcOpenTexts = {
  w173: '当前{0}级',
  w174: '已通关 {0}/{1} 章',
  w175: '已通关 {0}',
  w178: '通关第{0}章',
  w179: '通关 {0}',
  w180: '达到{0}级',
};
