import { FightProxy } from '#features/story/battle/FightProxy';
import { FightType } from '#features/story/battle/FightType';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { superFactoryCtrlFn } from './badges';
import { SuperFactoryProxy } from './SuperFactoryProxy';

/** Factories in which partners produce goods. Players can raid the productions of others. */
export const superFactoryFeature: Feature = {
  proxies: [SuperFactoryProxy],
  ways: { [eOpenRefId.supper]: 'SuperFactoryNewView' },
  badges: [superFactoryCtrlFn],
  login: { [CmdCode.SuperFactoryInfo]: { send: () => SuperFactoryProxy.re.sendSuperFactoryInfo() } },
  after: {
    // A new game feature or player level may have unlocked another factory.
    ...onAny([CmdCode.FuncOpenBc, CmdCode.LevelUpBc], () => {
      if (OpenMgr.checkOpenId(eOpenRefId.supper)) void SuperFactoryProxy.re.sendSuperFactoryInfo();
    }),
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
  refused: {
    // Refresh the raid targets: the chosen target may have no goods left to win.
    [CmdCode.SuperFactoryPlunder]: ({ refId }) => SuperFactoryProxy.re.sendSuperFactoryPlunderList(refId!),
  },
};
