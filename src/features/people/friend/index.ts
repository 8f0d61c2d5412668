import { dressHooks } from '#features/wardrobe/dress/hooks';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { kitHooks } from '#kit/hooks';
import { showAnswerRewardTips, UIHelper } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { friendCtrl } from './badges';
import { FriendProxy } from './FriendProxy';
import { eFriendAnswer, FriendListType } from './FriendRules';
import { FriendUtil } from './FriendUtil';

/** Friends, friend applications, daily gifts, blocked players, and the profiles of other players. */
export const friendFeature: Feature = {
  proxies: [FriendProxy],
  ways: { [eOpenRefId.friend]: FriendUtil.openFriendView },
  badges: [friendCtrl],
  login: {
    [CmdCode.FriendList]: { send: () => FriendProxy.re.requestFriendList(FriendListType.Friend) },
    [CmdCode.FriendApplyList]: { send: () => FriendProxy.re.requestFriendApplyList() },
  },
  after: {
    [CmdCode.FriendApply]: () => UIHelper.showTips(Language.languageFriend.friendApplySent),
    [CmdCode.FriendApplyOpera]({ type, players }) {
      if (type !== eFriendAnswer.accept && type !== eFriendAnswer.acceptAll) return;
      for (const { nickname, playerId } of players) {
        // An accepted applicant doesn't become a friend if the applicant's own friend list is full.
        if (FriendProxy.re.getFriendInfo(playerId)) UIHelper.showTips(Language.kk26, null, nickname);
      }
    },
    [CmdCode.FriendSendGift]: () => UIHelper.showTips(Language.x129),
    [CmdCode.FriendRewardGift]: showAnswerRewardTips,
  },
  refused: {
    // Refresh the list: the friend application that the player answered may no longer exist.
    [CmdCode.FriendApplyOpera]: () => FriendProxy.re.requestFriendApplyList(),
  },
  plug() {
    kitHooks.showPlayer = FriendUtil.showPlayerDetail;
    kitHooks.chatWithFriend = (playerId) => {
      const friend = FriendProxy.re.getFriendInfo(playerId);
      if (friend) FriendUtil.chatSomeone(friend);
      return friend !== undefined;
    };
    dressHooks.friends = () => FriendProxy.re.getSortFriendList();
  },
};
