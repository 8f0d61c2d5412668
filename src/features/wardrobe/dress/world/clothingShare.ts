import { eGameServerMsgRefId } from '#framework/enums/chat';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { ChatChannel } from '#protocol/net';
import { MINUTE, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { CHAT_CATCH_UP, createTemplateMessage, sendChat } from '#world/kit/chat';
import { outfitOf } from '#world/kit/clothes';
import { constantNumber } from '#world/kit/constants';
import { sendPrivateChat } from '#world/kit/conversations';
import { definePlayerState } from '#world/kit/defineState';
import { requireNotBlocked } from '#world/kit/friends';
import { requireOwnedOutfit } from '#world/kit/judge';
import { botsOf, presenceOf, requirePlayer } from '#world/kit/people';
import { loadRows } from '#world/kit/tables';
import { defineRepeatingEvent } from '#world/kit/timeline';
import { clothingBackgroundRef } from '../tables';

const COOLDOWN = constantNumber('SHARE_SOULMATE_AND_CLOTHING_CD') * SECOND;
const BACKDROP = 'bg/dress/600001.jpg';

const lastShare = definePlayerState('clothingShare', () => ({ time: 0 }));

export const requestHandlers: Handlers = {
  [CmdCode.ClothingShare]: (player, { clothingRefIds, channel, bg, friendId }) => {
    const now = player.world.clock.now();
    const own = lastShare(player);
    requireOwnedOutfit(player, clothingRefIds);
    if (now < own.time + COOLDOWN) throw new Refusal('刚刚才分享过，歇一会儿吧');
    const isKnown = loadRows(clothingBackgroundRef).some(({ refId }) => bg === `bg/dress/${refId}.jpg`);
    if (!isKnown) throw new Refusal('没有这样的背景');
    const words = createTemplateMessage(eGameServerMsgRefId.dressShare, { clothingRefIds, bg });
    if (channel === ChatChannel.Private) {
      const friend = requirePlayer(player.world, friendId);
      requireNotBlocked(player, friend);
      sendPrivateChat(player, friend, words);
    } else sendChat(player, channel === ChatChannel.Guild ? channel : ChatChannel.World, words);
    own.time = now;
    return {};
  },
};

/** Every half hour, picks a random bot that shares its outfit in the chat. Skipped if the bot is offline. */
defineRepeatingEvent('clothingShare', { every: 30 * MINUTE, reach: CHAT_CATCH_UP }, (elder, random) => {
  const neighbour = pickRandom(botsOf(elder), random)!;
  if (!presenceOf(neighbour).online) return;
  const words = createTemplateMessage(eGameServerMsgRefId.dressShare, {
    clothingRefIds: outfitOf(neighbour),
    bg: BACKDROP,
  });
  sendChat(neighbour, ChatChannel.World, words);
});
