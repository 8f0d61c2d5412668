import { SpokesmanProxy } from '#features/contests/spokesman/SpokesmanProxy';
import { type ChatLink, chatLinks } from '#features/people/chat/links';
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
import type { Packet } from './sendPacket';

/** After everything that she has won herself. */
const LAST = -1;

/** A link in the chat leads to the packet itself. */
const lookAt: ChatLink = ({ uniqueId = '' }, { playerId }) => {
  const { re } = RedPacketProxy;
  if (!OpenMgr.checkTipsOpen(eOpenRefId.Redpacket)) return;
  if (re.isCanReceivedRedpacket()) void re.sendRedPacketInfo(uniqueId, playerId);
  else gameHooks.showTips(Language.kk38);
};

/** One from the spokesman lies with each of those who were given it, until it is opened. */
const lookAtGift: ChatLink = (data, sender) => {
  const own = SpokesmanProxy.re.packetOf(data.uniqueId ?? '');
  if (own) ViewMgr.it.push('SpokesmanGetRedBagView', own);
  else lookAt(data, sender);
};

/** Of several that came meanwhile, the last one that she can still take. */
const offer = (packet: CmdRedPacketInfo): void =>
  whenOnStreet(() => {
    const { re } = RedPacketProxy;
    const isThere = re.getRedpacketReceivedArr().includes(packet);
    if (isThere && re.isCanReceivedRedpacket()) ViewMgr.it.push('RedpacketReceiveDialog', packet);
  }, 'RedpacketReceiveDialog');

/** She may have sent it from the list meanwhile. */
const isHers = ({ uniqueId }: Packet): boolean =>
  RedPacketProxy.re.getRedpacketSendArr().some((own) => own.uniqueId === uniqueId);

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
    [CmdCode.RedPacketSendBc]: ({ info }) => info && OpenMgr.checkOpenId(eOpenRefId.Redpacket) && offer(info),
    [CmdCode.RedPacketNewBc]: ({ baseInfo }) =>
      baseInfo && whenOnStreet(() => isHers(baseInfo) && ViewMgr.it.push('RedpacketSendDialog', baseInfo)),
    // Those of a guild stay there, and others wait in the next one.
    [NotifyName.GuildChange]: () => RedPacketProxy.re.sendRedPacketList(),
    [CmdCode.RedPacketTakeReward]: (taken) => ViewMgr.it.push('RedpacketGrabInfoDialog', taken),
  },
  refused: {
    // Others were quicker.
    [CmdCode.RedPacketInfo]: () => RedPacketProxy.re.sendRedPacketList(),
    [CmdCode.RedPacketTakeReward]: () => RedPacketProxy.re.sendRedPacketList(),
  },
  plug() {
    // Of one that a reward doesn't name she hears by itself.
    kitHooks.queueRedPacket = (packet) => {
      if (packet.uniqueId) DialogViewManager.ins().pushWithPriority(LAST, 'RedpacketSendDialog', packet);
    };
    const { redpacketGuild, redpacketGuildSpokesman, redpacketWorld, redpacketWorldSpokesman } = eGameServerMsgRefId;
    for (const kind of [redpacketGuild, redpacketWorld]) chatLinks.set(kind, lookAt);
    for (const kind of [redpacketGuildSpokesman, redpacketWorldSpokesman]) chatLinks.set(kind, lookAtGift);
  },
};
