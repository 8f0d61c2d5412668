/*
 * Plugs the announcements into the client: the proxy, the way that opens the dialog, the badge,
 * the request sent at login and the reward tips shown after a claim is answered.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerRewardTips } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { RPForeshowCtrl } from './badges';
import { FuncForeshowProxy } from './FuncForeshowProxy';

/** Announcements of game features that unlock soon, with a reward for unlocking each. */
export const foreshowFeature: Feature = {
  proxies: [FuncForeshowProxy],
  ways: { [eOpenRefId.foreshow]: 'FuncForeshowDialog' },
  badges: [RPForeshowCtrl],
  login: {
    [CmdCode.FuncForeShowInfo]: {
      fnId: eOpenRefId.foreshow,
      // `re` is read when the request is sent, not when this module loads.
      send: () => FuncForeshowProxy.re.sendFuncForeShowInfo(),
    },
  },
  after: {
    [CmdCode.FuncForeShowReward]: showAnswerRewardTips,
  },
};
