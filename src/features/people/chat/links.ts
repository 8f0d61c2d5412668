import { GlobalData } from '#data/player/GlobalData';
import type { HtmlBox } from '#engine/ui/HtmlBox';
import { FriendUtil } from '#features/people/friend/FriendUtil';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { CmdChatPlayer, type CmdChatVO } from '#protocol/net';
import { type Typed, typedData } from './records';

export type ChatLink = (data: Typed, sender: CmdChatPlayer) => void;

/** Where the game's messages lead, by their kind. A feature adds its own when it is plugged in. */
export const chatLinks = new Map<eGameServerMsgRefId, ChatLink>();

const { suitPreview } = eGameServerMsgRefId;
const SUITS = 1000;
const PLAYER_LINK = /playerId.(\d+)/;

/** For links that only members of a guild may follow. */
export const forMembers =
  (link: ChatLink): ChatLink =>
  (data, sender) => {
    if (GlobalData.player.guildId > 0) link(data, sender);
    else gameHooks.showTips(Language.p496);
  };

/** Lets the links in its words lead on; the same box shows one message after another. */
export function bindLinks(words: HtmlBox, chat: CmdChatVO): void {
  words.offAll('link').on('link', words, (link: string) => onLink(link, chat));
}

/** A tap on a link in a message. */
export function onLink(link: string, chat: CmdChatVO): void {
  if (link === 'dataType') follow(chat);
  else FriendUtil.showPlayerDetailView(Number(PLAYER_LINK.exec(link)?.[1] ?? 0));
}

function follow(chat: CmdChatVO): void {
  const data = typedData(chat);
  if (!data) return;
  const isSuit = data.type >= suitPreview && data.type < suitPreview + SUITS;
  // What the game itself says is signed by nobody.
  chatLinks.get(isSuit ? suitPreview : data.type)?.(data, chat.sender ?? new CmdChatPlayer());
}
