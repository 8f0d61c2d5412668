import { table } from '#data/ref/table';
import { keyGiftTable, keyTaskTable } from '#kit/activity/keyTables';

/** Cost of turning one card in the card game. It depends on the stage, a set of twenty cards. */
export const flopStageRef = table('flopStageRef', 'refId', { refId: 'int', cost: 'reward' });

/** Rewards under the cards of each stage, one row for each card. */
export const flopRewardRef = table('flopRewardRef', 'refId', { refId: 'int', stageRefId: 'int', reward: 'reward' });

/** Tasks that reward players with tickets for the card game. */
export const flopTaskRef = keyTaskTable('flopTaskRef');
/** Gifts that contain tickets for the card game. */
export const flopGiftRef = keyGiftTable('flopGiftRef');
