export const clothesShowTexts = {
  m3: '{0} 转到了 {1}',
  m4: '积分 {0}',
  m5: '奖券不够，用钻石补上？',
  giftsOfShow: '礼包',
  tasksOfShow: '任务',
};
