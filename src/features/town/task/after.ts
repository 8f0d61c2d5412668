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
/** Claimed one after the other: a popup each time would be in the way. */
const TOLD_BY_TIPS: readonly CmdTaskType[] = [dailyType, achievementType, mainType, identityTask];
const { DAILY_POINT, ACHIEVEMENT_POINT } = eCURRENCY_INITIAL_TYPE;

/** Their screens show how they grow. */
const POINTS: readonly number[] = [DAILY_POINT, ACHIEVEMENT_POINT, PASS_EXP];
const withoutPoints = (reward: readonly CmdItemVO[]): ItemVO[] =>
  ItemUtils.server2itemList(reward).filter(({ itemRefId }) => !POINTS.includes(itemRefId));

const show = (reward: readonly CmdItemVO[], byTips: boolean): void =>
  byTips ? UIHelper.showTipsItemRewards(withoutPoints(reward)) : UIHelper.showRewardView(withoutPoints(reward));

const { DynamicTaskReward, DynamicTaskActiveReward, DynamicTaskOnceReward } = CmdCode;

/** What tasks bring, as the player sees it. */
export const afterTasks: EventHandlers = {
  // Those of recruiting have points to show, too: that feature does it.
  [CmdCode.TaskReward]: ({ type, reward }) => type !== talentType && show(reward, TOLD_BY_TIPS.includes(type)),
  [CmdCode.TaskOnceReward]: ({ type, reward }) => show(reward, type !== mainType),
  ...onAny([CmdCode.TaskActiveReward, CmdCode.DollarRewardTake], showAnswerReward),
  ...onAny([DynamicTaskActiveReward, DynamicTaskOnceReward], showAnswerReward),
  [DynamicTaskReward]: (answer) => answer.type !== dynamicTalentType && show(answer.reward, false),
};
