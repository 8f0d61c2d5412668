import { table } from '#data/ref/table';

/** Rewards for steps in the mini-game host, by `WxRewardType`. */
export const wxRewardRef = table('WxRewardRef', 'refid', { refid: 'int', reward: 'reward' });
