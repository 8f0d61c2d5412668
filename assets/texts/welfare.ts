/** What the house gives to those who come. */
export const welfare = {
  p832: '每日签到',
  p834: '七日签到',
  w7: '第{0}天',
  p821: '补签',
  p224: '补签下一天，把那天的礼物也带回家？',
  p823: '今天',
  p824: '充值任意金额',
  p825: '，就能把这天的礼物',
  p826: '再领一次',
  p827: '。',
  p660: '第{0}天登录的礼物',
  signAgain: '再领一次',
  comeOnDay: '第{0}天登录就能领',
  secondDay: '第2天登录，{0}就来与你相会',
};
