import { table } from '#data/ref/table';

/** What the mini-game host's players get once, by `WxRewardType`. */
export const wxRewardRef = table('WxRewardRef', 'refid', { refid: 'int', reward: 'reward' });
