/** Game master (GM) commands for testers, as three parallel lists: labels, command templates, search terms. */
export const GmEnum = {
  gm: [
    ['添加道具', '拨快时间（分钟）'],
    ['additem,100001,1000', 'addtime,60'],
    ['additem tianjia daoju', 'addtime bokuai shijian'],
  ],
} as const;
