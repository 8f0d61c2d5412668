import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward, showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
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
    [CmdCode.SuperFactoryPlunder]({ result, reward }) {
      if (result?.isVictory) showReward(ItemUtils.server2itemList(reward), { text: Language.raidWon });
      else gameHooks.showTips(Language.raidLost);
    },
  },
};
