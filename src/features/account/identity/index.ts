import { ItemUtils } from '#data/item/ItemUtils';
import { personalCtrl } from '#data/player/personalCtrl';
import { FightProxy } from '#features/story/battle/FightProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward, showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { identityCtrlFn } from './badges';
import { IdentityProxy } from './IdentityProxy';
import { IdentityUtil } from './IdentityUtil';

/** Profile card, player level and social rank, which rises with promotion tasks and brings daily pay. */
export const identityFeature: Feature = {
  proxies: [IdentityProxy],
  ways: {
    [eOpenRefId.player]: 'IdentityInfoView',
    [eOpenRefId.industryLevel]: 'IdentityPreView',
    [eOpenRefId.industryDayReward]: 'IdentityPreView',
  },
  badges: [identityCtrlFn, personalCtrl],
  plug() {
    IdentityProxy.busy.push(() => FightProxy.re.isRequestFight);
  },
  after: {
    [CmdCode.IdentityUp]({ newIdentityRefId, reward }) {
      showReward(ItemUtils.server2itemList(reward), { queued: true });
      IdentityUtil.waitingShowLevelUp({ isGrading: true, old: IdentityProxy.re.lastGrade, new: newIdentityRefId });
    },
    [CmdCode.LevelUpBc]: ({ oldLevel, newLevel }) =>
      IdentityUtil.waitingShowLevelUp({ isGrading: false, old: oldLevel, new: newLevel }),
    [CmdCode.IdentityDailyReward]: showAnswerReward,
    [CmdCode.PlayerModifyDeclaration]() {
      gameHooks.showTips(Language.p15);
      ViewMgr.it.popByName('IdentityDeclarationDialog');
    },
  },
};
