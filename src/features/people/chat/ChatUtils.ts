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
import type { MessageBody } from '#protocol/message';
import { ChatChannel, type CmdChatVO, type CmdPlayerPersonality } from '#protocol/net';
import { ChatPrivateProxy } from './ChatPrivateProxy';
import { ChatProxy } from './ChatProxy';
import { MsgUtil } from './MsgUtil';
import { createPlayer, isInvestment } from './records';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Opens a private chat. The value is the id of the other player. */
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
const PLAYER_CHANNELS: readonly ChatChannel[] = [World, kuaFu, Guild, Private, kuaFuRankActivity];

/** The other player in a private chat. */
interface Partner {
  readonly playerId: number;
  readonly nickname: string;
  readonly vipLevel: number;
  readonly level: number;
}
type Looks = readonly MessageBody<CmdPlayerPersonality>[];

/** Opens the private chat with a player. Returns whether the chat window was already open. */
function openPrivateChat({ playerId, nickname: playerName, vipLevel, level }: Partner, looks: Looks): boolean {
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
  /** Channel of a chat tab. The player's messages are sent to this channel, and the tab shows its unread count. */
  chatTabToSendChannel: (tab: eCHAT_TAB): ChatChannel => CHANNELS[tab],

  /**
   * Types of guild messages that the guild tab doesn't list, because the panel above the list (`ChatGuildSys`) shows
   * them.
   */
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

  /**
   * Markup of a message from a channel in which players write. Returns `otherwise` for messages of all other channels.
   */
  parseMsg: (chat: CmdChatVO, otherwise: Markup = Markup.ours('')): Markup =>
    PLAYER_CHANNELS.includes(chat.channel) ? MsgUtil.said(chat) : otherwise,

  /** Latest messages of the `System` channel, oldest first. */
  getSysChat: (count = 10): CmdChatVO[] => ChatProxy.re.getChannelChats(System).slice(-count),

  filtrateChat: (chats: readonly CmdChatVO[]): CmdChatVO[] => chats.filter((chat) => !isInvestment(chat)),

  /** Opens the private chat with a friend. If private chats are still locked, shows a tip instead. */
  addPrivatrChat(player: Partner & { readonly personality: Looks }): void {
    if (!OpenMgr.checkTipsOpen(eOpenRefId.privateChat)) return;
    openPrivateChat(player, player.personality);
    AppFacade.it.eventAll(NotifyName.CHAT_ADD_PEOPLE, player.playerId);
  },

  /**
   * Opens the private chat with a player. Unlike `addPrivatrChat`, accepts records with `playerPersonality`, and
   * doesn't check whether private chats are unlocked.
   */
  addPrivateChat(card: Partner & { readonly playerPersonality: Looks }): void {
    const wasOpen = openPrivateChat(card, card.playerPersonality);
    if (wasOpen) AppFacade.it.eventAll(NotifyName.CHAT_ADD_PEOPLE, card.playerId);
  },

  /** Plays a prank on another player and shows its animation. */
  async prank(playerId: number, option: number): Promise<void> {
    await ChatProxy.re.sendPrankOther(playerId, option);
    EffectHelper.playPrankEffect(InteractionOptionRefMgr.it.getInteractionOptionRef(option)?.operateRefId ?? 0);
  },
};
