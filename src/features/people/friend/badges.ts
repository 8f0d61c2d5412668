import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { FriendProxy } from './FriendProxy';

/** Badges on the friend list: gifts to send, gifts to collect, and friend applications to answer. */
export const friendCtrl = badges({
  fnId: eOpenRefId.friend,
  on: [NotifyName.REDPOINT_FRIEND_CHECK, CmdCode.FriendApplyList, CmdCode.FriendApplyBc, CmdCode.FriendApplyOpera],
  lights: {
    [`${RPPath.FRIEND_LIST}.gift`]: () => FriendProxy.re.canSend(),
    [`${RPPath.FRIEND_LIST}.recived`]: () => FriendProxy.re.canGetGift(),
    [RPPath.FRIEND_NEW_INVITE]: () => FriendProxy.re.hasApplyFriend(),
  },
});
