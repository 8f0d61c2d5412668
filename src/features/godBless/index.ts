import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { ADGodBlessProxy } from './ADGodBlessProxy';
import { ADGodBlessCtrl } from './badges';

export const godBlessFeature: Feature = {
  proxies: [ADGodBlessProxy],
  ways: {
    [eOpenRefId.ADGodBless]: () =>
      kitHooks.hasFilms() ? ViewMgr.it.push('ADGodBlessMain') : gameHooks.showTips(Language.languageAD.adNotReady),
  },
  badges: [ADGodBlessCtrl],
  login: { [CmdCode.AdInfo]: { when: () => kitHooks.hasFilms(), send: () => ADGodBlessProxy.re.sendAdInfo() } },
  after: { [CmdCode.AdWatch]: showAnswerReward, [CmdCode.AdGetReward]: showAnswerReward },
};
