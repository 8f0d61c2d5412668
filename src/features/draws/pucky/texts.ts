/** Texts of the mystery boxes. */
export const puckyTexts = {
  y56p: '还能开 {0} 只',
  y57: '今天有一只免费',
  y58p: '第{0}组',
  y59: '{0} 开出了 {1}',
  y62: '今天的盒子开完了。充值每满 6 元，就再送一只。',
  boxesOpen: '盒子都打开了',
};
