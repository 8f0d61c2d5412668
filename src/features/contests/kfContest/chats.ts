import { ChatProxy } from '#features/people/chat/ChatProxy';
import { sendTimeOf } from '#features/people/chat/records';
import { ChatChannel, type CmdChatVO } from '#protocol/net';

/** Chat messages of a cross-server contest, oldest first. */
export const getChatMsg = (activityId: string): CmdChatVO[] =>
  ChatProxy.re
    .getChannelChats(ChatChannel.kuaFuRankActivity)
    .filter((chat) => chat.activityId === activityId)
    .sort((a, b) => sendTimeOf(a) - sendTimeOf(b));
