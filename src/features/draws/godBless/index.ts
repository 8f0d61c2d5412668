import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { ADGodBlessProxy } from './ADGodBlessProxy';
import { ADGodBlessCtrl } from './badges';

/** Rewarded videos with a gift for each, and extra rewards for several videos on the same day. */
export const godBlessFeature: Feature = {
  proxies: [ADGodBlessProxy],
  ways: { [eOpenRefId.ADGodBless]: 'ADGodBlessMain' },
  badges: [ADGodBlessCtrl],
  login: { [CmdCode.AdInfo]: { when: () => kitHooks.hasFilms(), send: () => ADGodBlessProxy.re.sendAdInfo() } },
  after: { [CmdCode.AdWatch]: showAnswerReward, [CmdCode.AdGetReward]: showAnswerReward },
  plug: () => MainCityIconCustomChecker.add({ [eOpenRefId.ADGodBless]: () => kitHooks.hasFilms() }),
};
