/** Commands for game masters: what they are called, what they look like, and what finds them. */
export const GmEnum = {
  gm: [
    ['添加道具', '拨快时间（分钟）'],
    ['additem,100001,1000', 'addtime,60'],
    ['additem tianjia daoju', 'addtime bokuai shijian'],
  ],
} as const;
