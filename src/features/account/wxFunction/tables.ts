import { table } from '#data/ref/table';

/** Rewards for actions in the mini-game host, by `WxRewardType`. */
export const wxRewardRef = table('WxRewardRef', 'refid', { refid: 'int', reward: 'reward' });
