import { GlobalData } from '#data/player/GlobalData';
import type { HtmlBox } from '#engine/ui/HtmlBox';
import { FriendUtil } from '#features/people/friend/FriendUtil';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { CmdChatPlayer, type CmdChatVO } from '#protocol/net';
import { type ChatMessageData, parseMessageData } from './records';

export type ChatLinkHandler = (data: ChatMessageData, sender: CmdChatPlayer) => void;

/** Handlers for taps on links in messages composed by the game, by message type. Features add theirs in `plug`. */
export const chatLinkHandlers = new Map<eGameServerMsgRefId, ChatLinkHandler>();

const { suitPreview } = eGameServerMsgRefId;
const SUIT_TYPE_COUNT = 1000;
const PLAYER_LINK = /playerId.(\d+)/;

/** Wraps a link handler so that it only runs for guild members. Other players see a tip. */
export const guildMembersOnly =
  (link: ChatLinkHandler): ChatLinkHandler =>
  (data, sender) => {
    if (GlobalData.player.guildId > 0) link(data, sender);
    else gameHooks.showTips(Language.p496);
  };

/** Makes the links in a displayed chat message respond to taps. Replaces the handler of the previous message. */
export function bindChatLinks(words: HtmlBox, chat: CmdChatVO): void {
  words.offAll('link').on('link', words, (link: string) => onLink(link, chat));
}

/** Handles a tap on a link in a chat message: opens a player's profile or, for example, a red packet. */
export function onLink(link: string, chat: CmdChatVO): void {
  if (link === 'dataType') openLinkTarget(chat);
  else FriendUtil.showPlayerDetailView(Number(PLAYER_LINK.exec(link)?.[1] ?? 0));
}

function openLinkTarget(chat: CmdChatVO): void {
  const data = parseMessageData(chat);
  if (!data) return;
  const isSuit = data.type >= suitPreview && data.type < suitPreview + SUIT_TYPE_COUNT;
  // System messages have no sender, so pass an empty one.
  chatLinkHandlers.get(isSuit ? suitPreview : data.type)?.(data, chat.sender ?? new CmdChatPlayer());
}
