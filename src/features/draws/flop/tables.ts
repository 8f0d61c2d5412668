import { table } from '#data/ref/table';
import { keyGifts, keyTasks } from '#kit/activity/keyTables';

/** What it costs to turn a card, by stage. */
export const flopStageRef = table('flopStageRef', 'refId', { refId: 'int', cost: 'reward' });

/** What lies under the cards of a stage, one each. */
export const flopRewardRef = table('flopRewardRef', 'refId', { refId: 'int', stageRefId: 'int', reward: 'reward' });

export const flopTaskRef = keyTasks('flopTaskRef');
export const flopGiftRef = keyGifts('flopGiftRef');
