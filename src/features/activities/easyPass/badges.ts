import { badges } from '#data/redpoint/badges';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { DAILY, EasyPassProxy, WEEKLY } from './EasyPassProxy';

const { DynamicEasyPassInfo, DynamicEasyPassTakeLevelReward, DynamicEasyPassBuyLevel, DynamicEasyPassExchange } =
  CmdCode;
const { DynamicEasyPassExpChangeBc, DynamicEasyPassBuyBc } = CmdCode;
const { DynamicTaskInfoList, DynamicTaskInfoVobc, DynamicTaskReward } = CmdCode;

export enum PassTab {
  reward = 0,
  task = 1,
  exchange = 2,
}

/** Badges on the tabs of the season pass. The task tab has separate badges for daily and weekly tasks. */
export const easyPassCtrl = badges({
  fnId: eOpenRefId.easyPass,
  on: [
    DynamicEasyPassInfo,
    DynamicEasyPassTakeLevelReward,
    DynamicEasyPassBuyLevel,
    DynamicEasyPassExchange,
    DynamicEasyPassExpChangeBc,
    DynamicEasyPassBuyBc,
    DynamicTaskInfoList,
    DynamicTaskInfoVobc,
    DynamicTaskReward,
    'ACTIVITY_KNOWN',
    'ACTIVITY_REWARDING',
  ],
  items: [eCURRENCY_INITIAL_TYPE.EASY_PASS_EXCHANGE],
  lights: {
    [PassTab.reward]: () => EasyPassProxy.re.hasRewardToTake(),
    [PassTab.task]: () =>
      Object.fromEntries([DAILY, WEEKLY].map((type) => [type, EasyPassProxy.re.hasTaskRewardToTake(type)])),
    [PassTab.exchange]: () => EasyPassProxy.re.checkShowExchangeRP(),
  },
});
