import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { host } from '#framework/config/host';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { wxBindPhoneCtrl, wxSubscribeCtrl } from './badges';
import { WxFunctionProxy } from './WxFunctionProxy';

/** Rewards for actions in mini-game hosts: subscribing to messages, adding the game, binding a phone number. */
export const wxFunctionFeature: Feature = {
  proxies: [WxFunctionProxy],
  ways: { [eOpenRefId.WxSubscribe]: 'WxSubView', [eOpenRefId.WxBindPhone]: 'WxBindPhoneView' },
  badges: [wxSubscribeCtrl, wxBindPhoneCtrl],
  login: {
    [CmdCode.WxRewardInfo]: { when: () => host.isMiniGame, send: () => WxFunctionProxy.re.sendWxRewardInfo() },
  },
  after: { [CmdCode.WxReward]: showAnswerReward },
  plug() {
    const inHost = (): boolean => host.isMiniGame;
    MainCityIconCustomChecker.add({ [eOpenRefId.WxSubscribe]: inHost, [eOpenRefId.WxBindPhone]: inHost });
  },
};
