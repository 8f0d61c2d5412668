import { InteractionOptionRefMgr } from '#data/ref/tables/PlayerRefs';
import { Markup } from '#engine/text/markup';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCHAT_TAB, eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { EffectHelper } from '#kit/effect/EffectHelper';
import type { Body } from '#protocol/message';
import { ChatChannel, type CmdChatVO, type CmdPlayerPersonality } from '#protocol/net';
import { ChatPrivateProxy } from './ChatPrivateProxy';
import { ChatProxy } from './ChatProxy';
import { MsgUtil } from './MsgUtil';
import { createPlayer, isInvestment } from './records';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** With whom she wants to talk. */
    [NotifyName.CHAT_ADD_PEOPLE]: number;
  }
}

const { World, Guild, Private, System, kuaFu, kuaFuRankActivity } = ChatChannel;

const CHANNELS: Readonly<Record<eCHAT_TAB, ChatChannel>> = {
  [eCHAT_TAB.KF]: kuaFu,
  [eCHAT_TAB.WORLD]: World,
  [eCHAT_TAB.GUILD]: Guild,
  [eCHAT_TAB.SYSTEM]: System,
  [eCHAT_TAB.PRIVATE]: Private,
};
const TALKING: readonly ChatChannel[] = [World, kuaFu, Guild, Private, kuaFuRankActivity];

/** Somebody to talk to. */
interface Partner {
  readonly playerId: number;
  readonly nickname: string;
  readonly vipLevel: number;
  readonly level: number;
}
type Looks = readonly Body<CmdPlayerPersonality>[];

/** Opens the conversation, in the chat that is open or in a new one. True if it was open. */
function talkWith({ playerId, nickname: playerName, vipLevel, level }: Partner, looks: Looks): boolean {
  if (!ChatPrivateProxy.re.getPlayer(playerId)) {
    const partner = { playerId, playerName, vipLevel, level, playerPersonality: [...looks], isReader: true };
    ChatPrivateProxy.re.addPlayes([createPlayer({ ...partner, lastSendTime: TimerUtils.serverTime })]);
  }
  const wasOpen = ViewMgr.it.getMediator('ChatDialogView') !== null;
  ViewMgr.it.push('ChatDialogView', [eCHAT_TAB.PRIVATE, playerId]);
  return wasOpen;
}

export const ChatUtils = {
  chatTabToChannel: (tab: eCHAT_TAB): readonly ChatChannel[] => [CHANNELS[tab]],
  /** Where a tab sends to, and what it counts as unread. */
  chatTabToSendChannel: (tab: eCHAT_TAB): ChatChannel => CHANNELS[tab],

  /** What the guild's tab leaves out: the panel above it lists them. */
  GuildFilterMsgType: [
    eGameServerMsgRefId.guildCreateRecruit,
    eGameServerMsgRefId.guildConstructTips,
    eGameServerMsgRefId.guildBossTips,
    eGameServerMsgRefId.guildNoctivagant,
    eGameServerMsgRefId.guildFeastRaise,
    eGameServerMsgRefId.guildBargain,
    eGameServerMsgRefId.guildFeastSetOpen,
    eGameServerMsgRefId.guildFeastOpen,
    eGameServerMsgRefId.guildPublicity,
    eGameServerMsgRefId.redpacketGuild,
    eGameServerMsgRefId.stallGuild,
    eGameServerMsgRefId.redpacketGuildSpokesman,
  ] as readonly eGameServerMsgRefId[],

  /** What somebody says where people talk. */
  parseMsg: (chat: CmdChatVO, otherwise: Markup = Markup.ours('')): Markup =>
    TALKING.includes(chat.channel) ? MsgUtil.said(chat) : otherwise,

  /** The latest news, the oldest of them first. */
  getSysChat: (count = 10): CmdChatVO[] => ChatProxy.re.getChannelChats(System).slice(-count),

  filtrateChat: (chats: readonly CmdChatVO[]): CmdChatVO[] => chats.filter((chat) => !isInvestment(chat)),

  /** Talks with a friend, or with somebody else of a list. */
  addPrivatrChat(player: Partner & { readonly personality: Looks }): void {
    if (!OpenMgr.checkTipsOpen(eOpenRefId.privateChat)) return;
    talkWith(player, player.personality);
    AppFacade.it.eventAll(NotifyName.CHAT_ADD_PEOPLE, player.playerId);
  },

  /** Talks with somebody whose card is known. */
  addPrivateChat(card: Partner & { readonly playerPersonality: Looks }): void {
    const wasOpen = talkWith(card, card.playerPersonality);
    if (wasOpen) AppFacade.it.eventAll(NotifyName.CHAT_ADD_PEOPLE, card.playerId);
  },

  /** Does something to somebody, which everybody will see beside her words. */
  async prank(playerId: number, option: number): Promise<void> {
    await ChatProxy.re.sendPrankOther(playerId, option);
    EffectHelper.playPrankEffect(InteractionOptionRefMgr.it.getInteractionOptionRef(option)?.operateRefId ?? 0);
  },
};
