import { dataHooks } from '#data/hooks';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import type { CmdEnumActivityType } from '#protocol/net';
import { ACTIVITY_OF_FEATURE } from './activityOfFunction';
import { DynamicActivityItemProxy } from './DynamicActivityItemProxy';
import { DynamicActivityProxy } from './DynamicActivityProxy';

/** Loads the activities that operators have scheduled. Hides the icons of activities that aren't running. */
export const activityFeature: Feature = {
  proxies: [DynamicActivityProxy, DynamicActivityItemProxy],
  login: {
    [CmdCode.GetDynamicActivityInfo]: { send: () => DynamicActivityProxy.re.sendCmdGetDynamicActivityInfoReqMsg() },
  },
  after: { ACTIVITY_REWARD: (reward) => showAnswerReward({ reward }) },
  plug() {
    dataHooks.activityItem = (item) => DynamicActivityItemProxy.re.getDyItemVOById(item);
    kitHooks.activityId = (type) => DynamicActivityProxy.re.getActivityVO(type)?.activityId ?? '';
    // Show an activity's icon only while the activity runs.
    const runs = (kind: CmdEnumActivityType): boolean => DynamicActivityProxy.re.getActivityVOs(kind).length > 0;
    const icons = Object.entries(ACTIVITY_OF_FEATURE).map(([fnId, kind]) => [fnId, () => runs(kind)]);
    MainCityIconCustomChecker.add(Object.fromEntries(icons));
  },
};
