import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { FightProxy } from '../battle/FightProxy';
import { FightType } from '../battle/FightType';
import { superFactoryCtrlFn } from './badges';
import { SuperFactoryProxy } from './SuperFactoryProxy';

export const superFactoryFeature: Feature = {
  proxies: [SuperFactoryProxy],
  ways: { [eOpenRefId.supper]: 'SuperFactoryNewView' },
  badges: [superFactoryCtrlFn],
  login: { [CmdCode.SuperFactoryInfo]: { send: () => SuperFactoryProxy.re.sendSuperFactoryInfo() } },
  after: {
    [CmdCode.SuperFactoryStart]: () => ViewMgr.it.popByName('SuperFactoryProductionDialog'),
    [CmdCode.SuperFactoryComplete]: showAnswerReward,
    [CmdCode.SuperFactoryPlunder]: (answer) =>
      void FightProxy.re.playReport({
        type: FightType.superFactory,
        report: answer.result,
        answer,
        reward: answer.reward,
      }),
  },
};
