import { badges } from '#data/redpoint/badges';
import { host } from '#framework/config/host';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { WxShareMgr, WxShareTaskType } from './WxShareMgr';
import { WxShareProxy } from './WxShareProxy';

const { ShareInfo, Share, ShareTaskReward, ShareUpdateBc } = CmdCode;
const on = [ShareInfo, Share, ShareTaskReward, ShareUpdateBc] as const;

const KINDS = [WxShareTaskType.SFLevel, WxShareTaskType.Money, WxShareTaskType.VIP];

/**
 * Badges of the invitation tasks: whether a reward can be claimed, by kind of task. `isHere` says whether this platform
 * offers the invitations.
 */
const rewards = (isHere: boolean): Record<number, boolean> =>
  Object.fromEntries(KINDS.map((kind) => [kind, isHere && WxShareMgr.it.getHasReward(kind)]));

export const wxDayShareCtrlFn = badges({
  fnId: eOpenRefId.WxDayShare,
  on,
  lights: { '': () => host.isMiniGame && WxShareMgr.it.hasWxDayShareTimes },
});

export const wxFriendInviteCtrlFn = badges({
  fnId: eOpenRefId.WxFriendShare,
  on,
  lights: { '': () => rewards(host.isMiniGame) },
});

export const nativeFriendInviteCtrl = badges({
  fnId: eOpenRefId.NativeFriendShare,
  on,
  lights: { '': () => rewards(WxShareProxy.re.showNativeInvite()) },
});
