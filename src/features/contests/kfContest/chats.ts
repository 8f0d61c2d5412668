import { ChatProxy } from '#features/people/chat/ChatProxy';
import { timeOf } from '#features/people/chat/records';
import { ChatChannel, type CmdChatVO } from '#protocol/net';

/** What was said in the room of a contest, the latest at the end. */
export const getChatMsg = (activityId: string): CmdChatVO[] =>
  ChatProxy.re
    .getChannelChats(ChatChannel.kuaFuRankActivity)
    .filter((chat) => chat.activityId === activityId)
    .sort((a, b) => timeOf(a) - timeOf(b));
