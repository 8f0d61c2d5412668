import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { host } from '#framework/config/host';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { platformHooks } from '#platform/hooks';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { withTimeout } from '#platform/procedure/withTimeout';
import { readReply } from '#platform/sdk/readReply';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { nativeFriendInviteCtrl, wxDayShareCtrlFn, wxFriendInviteCtrlFn } from './badges';
import { type Invitation, type Inviter, WxShareProxy } from './WxShareProxy';

/**
 * Shows the friend who invited a new player. Waits until the player is idle in the main city, since the host may reply
 * while the game is still loading.
 */
function openShareTipsView(data: Inviter): void {
  whenOnStreet(() => ViewMgr.it.push('WxShareTipsView', { data }));
}

/** Pending request for the inviter's data. The creation of a new player's role waits for this request. */
let inviterSearch: Promise<unknown> = Promise.resolve();

/** Looks up the inviter if the host replies that the player opened the game through a friend's share card. */
function acceptInviteCallBackMiniGame(reply: unknown): void {
  const card = readReply(reply);
  if (card.playerId)
    inviterSearch = WxShareProxy.re.acceptInviteCallBack(card as unknown as Invitation, openShareTipsView);
}

/** Sharing the game and inviting friends, by share card or invitation code, for rewards. */
export const shareFeature: Feature = {
  proxies: [WxShareProxy],
  ways: {
    [eOpenRefId.WxDayShare]: 'WxShareView',
    [eOpenRefId.WxFriendShare]: 'WxFriendInviteView',
    [eOpenRefId.NativeFriendShare]: 'NativeFriendInviteView',
  },
  badges: [wxDayShareCtrlFn, wxFriendInviteCtrlFn, nativeFriendInviteCtrl],
  login: {
    [CmdCode.ShareInfo]: { when: () => WxShareProxy.re.canInvite(), send: () => WxShareProxy.re.sendCmdShareInfo() },
  },
  after: {
    [CmdCode.Share]: showAnswerReward,
    [CmdCode.ShareTaskReward]: showAnswerReward,
    [CmdCode.ShareInvitationBinding](answer) {
      showAnswerReward(answer);
      gameHooks.showTips(Language.zz7);
    },
  },
  plug() {
    const inHost = (): boolean => host.isMiniGame;
    MainCityIconCustomChecker.add({
      [eOpenRefId.WxDayShare]: inHost,
      [eOpenRefId.WxFriendShare]: inHost,
      [eOpenRefId.NativeFriendShare]: () => WxShareProxy.re.showNativeInvite(),
    });
    platformHooks.accountKnown = () => {
      inviterSearch = Promise.resolve();
      SdkPlatform.instance.acceptInvite({}, acceptInviteCallBackMiniGame);
    };
    platformHooks.inviter = async () => {
      await withTimeout(inviterSearch).catch(() => {});
      return WxShareProxy.re.myInviterData;
    };
    // Lets developers test invitations in the browser's console, without a host that provides share cards.
    Object.assign(globalThis, { WxShareProxy });
  },
};
