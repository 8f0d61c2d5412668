import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { PASS_EXP } from '#features/activities/easyPass/EasyPassRules';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { showAnswerReward } from '#kit/reward/showReward';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { type CmdItemVO, CmdTaskType } from '#protocol/net';

const { dailyType, achievementType, mainType, identityTask, talentType, dynamicTalentType } = CmdTaskType;
/**
 * Task types whose rewards are shown as short tips. Popups would be in the way, because players claim many of these
 * tasks in a row.
 */
const TIP_TYPES: readonly CmdTaskType[] = [dailyType, achievementType, mainType, identityTask];
const { DAILY_POINT, ACHIEVEMENT_POINT } = eCURRENCY_INITIAL_TYPE;

/** Points for tasks and for the pass activity. Not listed among the rewards, since other views show the totals. */
const HIDDEN_POINTS: readonly number[] = [DAILY_POINT, ACHIEVEMENT_POINT, PASS_EXP];
const withoutPoints = (reward: readonly CmdItemVO[]): ItemVO[] =>
  ItemUtils.server2itemList(reward).filter(({ itemRefId }) => !HIDDEN_POINTS.includes(itemRefId));

const showRewards = (reward: readonly CmdItemVO[], byTips: boolean): void =>
  byTips ? UIHelper.showTipsItemRewards(withoutPoints(reward)) : UIHelper.showRewardView(withoutPoints(reward));

const { DynamicTaskReward, DynamicTaskActiveReward, DynamicTaskOnceReward } = CmdCode;

/** Shows the rewards after the player has claimed tasks or reward boxes. */
export const taskRewardHandlers: EventHandlers = {
  // Skip `talentType`: the `talentRecruit` feature shows the rewards of these tasks.
  [CmdCode.TaskReward]: ({ type, reward }) => type !== talentType && showRewards(reward, TIP_TYPES.includes(type)),
  [CmdCode.TaskOnceReward]: ({ type, reward }) => showRewards(reward, type !== mainType),
  ...onAny([CmdCode.TaskActiveReward, CmdCode.DollarRewardTake], showAnswerReward),
  ...onAny([DynamicTaskActiveReward, DynamicTaskOnceReward], showAnswerReward),
  [DynamicTaskReward]: (answer) => answer.type !== dynamicTalentType && showRewards(answer.reward, false),
};
