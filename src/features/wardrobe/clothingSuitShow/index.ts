import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { fashionIncomeCtrl, fashionShowCtrl } from './badges';
import { ClothingSuitShowProxy } from './ClothingSuitShowProxy';
import { FashionShowProxy } from './FashionShowProxy';

/** Suit show: suits on display earn income, more if they fit the theme. Players can borrow suits. */
export const clothingSuitShowFeature: Feature = {
  proxies: [ClothingSuitShowProxy, FashionShowProxy],
  ways: { [eOpenRefId.fashionShow]: 'ClothingSuitShowView' },
  badges: [fashionShowCtrl, fashionIncomeCtrl],
  login: {
    [CmdCode.ClothingSuitShowInfo]: {
      fnId: eOpenRefId.fashionShow,
      send: () => ClothingSuitShowProxy.re.sendClothingSuitShowInfoReqMsg(),
    },
  },
  after: { [CmdCode.ClothingSuitShowGainReward]: showAnswerReward },
  refused: {
    // Refresh the lists after a refused request: the owner may no longer have the suit, or the borrower may have
    // reached the limit.
    [CmdCode.ClothingSuitShowAskForHelp]: () => ClothingSuitShowProxy.re.sendCmdClothingSuitShowHelpInfoReqMsg(),
    [CmdCode.ClothingSuitShowHelpOperate]: () => ClothingSuitShowProxy.re.sendCmdClothingSuitShowHelpInfoReqMsg(),
  },
};
