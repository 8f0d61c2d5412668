import { SpokesmanProxy } from '#features/contests/spokesman/SpokesmanProxy';
import { type ChatLinkHandler, chatLinkHandlers } from '#features/people/chat/links';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import type { Feature } from '#platform/Feature';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { CmdCode } from '#protocol/codes';
import type { CmdRedPacketInfo } from '#protocol/net';
import { redPacketCtrl } from './badges';
import { RedPacketProxy } from './RedPacketProxy';
import type { UnsentPacket } from './sendRedPacket';

/** Priority in `DialogViewManager` for a new red packet: its dialog opens after those of all other rewards. */
const AFTER_REWARDS = -1;

/** Opens the red packet that a chat message links to. */
const openLinkedPacket: ChatLinkHandler = ({ uniqueId = '' }, { playerId }) => {
  const { re } = RedPacketProxy;
  if (!OpenMgr.checkTipsOpen(eOpenRefId.Redpacket)) return;
  if (re.isCanReceivedRedpacket()) void re.sendRedPacketInfo(uniqueId, playerId);
  else gameHooks.showTips(Language.kk38);
};

/**
 * Handles chat links to red packets from the spokesman (leader of the wealth ranking). Opens the packet that the
 * spokesman sent to this player, if it is unopened. Otherwise handles the link like any other red packet.
 */
const openSpokesmanPacket: ChatLinkHandler = (data, sender) => {
  const own = SpokesmanProxy.re.packetOf(data.uniqueId ?? '');
  if (own) ViewMgr.it.push('SpokesmanGetRedBagView', own);
  else openLinkedPacket(data, sender);
};

/**
 * Waits until the player is in the main city, then offers the red packet if it is still available. If several packets
 * arrive while the player is busy, offers only the latest.
 */
const offerPacket = (packet: CmdRedPacketInfo): void =>
  whenOnStreet(() => {
    const { re } = RedPacketProxy;
    const id = packet.baseInfo?.uniqueId;
    const isThere = re.getRedpacketReceivedArr().some(({ baseInfo }) => baseInfo?.uniqueId === id);
    if (isThere && re.isCanReceivedRedpacket()) ViewMgr.it.push('RedpacketReceiveDialog', packet);
  }, 'RedpacketReceiveDialog');

/** Whether the player still has this red packet to send, so that `RedpacketSendDialog` can offer to send it. */
const isUnsent = ({ uniqueId }: UnsentPacket): boolean =>
  RedPacketProxy.re.getRedpacketSendArr().some((own) => own.uniqueId === uniqueId);

/** Red packets: gifts of diamonds to a server or guild, shared by the first players who open them. */
export const redPacketFeature: Feature = {
  proxies: [RedPacketProxy],
  ways: { [eOpenRefId.Redpacket]: 'RedpacketInfoDialog' },
  badges: [redPacketCtrl],
  login: {
    [CmdCode.RedPacketPlayerInfo]: { send: () => RedPacketProxy.re.sendRedPacketPlayerInfo() },
    [CmdCode.RedPacketList]: { fnId: eOpenRefId.Redpacket, send: () => RedPacketProxy.re.sendRedPacketList() },
  },
  after: {
    [CmdCode.RedPacketInfo]: ({ info }) => info && ViewMgr.it.push('RedpacketReceiveDialog', info),
    [CmdCode.RedPacketSendBc]: ({ info }) => info && OpenMgr.checkOpenId(eOpenRefId.Redpacket) && offerPacket(info),
    [CmdCode.RedPacketNewBc]: ({ baseInfo }) =>
      baseInfo && whenOnStreet(() => isUnsent(baseInfo) && ViewMgr.it.push('RedpacketSendDialog', baseInfo)),
    // Refresh the list: guild packets are only for members.
    [NotifyName.GuildChange]: () => RedPacketProxy.re.sendRedPacketList(),
    [CmdCode.RedPacketTakeReward]: (taken) => ViewMgr.it.push('RedpacketGrabInfoDialog', taken),
  },
  refused: {
    // Refresh the list: other players may have taken all shares.
    [CmdCode.RedPacketInfo]: () => RedPacketProxy.re.sendRedPacketList(),
    [CmdCode.RedPacketTakeReward]: () => RedPacketProxy.re.sendRedPacketList(),
  },
  plug() {
    // Ignore packets without an id: the broadcast `RedPacketNewBc` opens `RedpacketSendDialog` for them.
    kitHooks.queueRedPacket = (packet) => {
      if (packet.uniqueId) DialogViewManager.ins().pushWithPriority(AFTER_REWARDS, 'RedpacketSendDialog', packet);
    };
    const { redpacketGuild, redpacketGuildSpokesman, redpacketWorld, redpacketWorldSpokesman } = eGameServerMsgRefId;
    for (const kind of [redpacketGuild, redpacketWorld]) chatLinkHandlers.set(kind, openLinkedPacket);
    for (const kind of [redpacketGuildSpokesman, redpacketWorldSpokesman])
      chatLinkHandlers.set(kind, openSpokesmanPacket);
  },
};
