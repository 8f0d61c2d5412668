import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { bargainHandlers } from './after';
import { BargainProxy } from './BargainProxy';
import { acquisitionCtrl } from './badges';
import { buyProposals } from './proposals';
import { enterBargain } from './ways';

/** Business deals that the player negotiates with cards, ending with a battle against a boss. */
export const bargainFeature: Feature = {
  proxies: [BargainProxy],
  ways: {
    [eOpenRefId.acquisition]: enterBargain,
    [eOpenRefId.acquisitionQuick]: eOpenRefId.acquisition,
    [eOpenRefId.bargainAuto]: eOpenRefId.acquisition,
    [eOpenRefId.bargainSkip]: eOpenRefId.acquisition,
  },
  badges: [acquisitionCtrl],
  login: {
    [CmdCode.BargainInfo]: { send: () => BargainProxy.re.sendBargainInfo() },
    [CmdCode.BargainStageList]: { send: () => BargainProxy.re.sendBargainStageList() },
  },
  after: {
    ...bargainHandlers,
    [CmdCode.BargainProgressReward]: showAnswerReward,
  },
  plug() {
    kitHooks.counterTaps.set(eCURRENCY_INITIAL_TYPE.ACQUISITION_PROPOSAL, buyProposals);
  },
};
