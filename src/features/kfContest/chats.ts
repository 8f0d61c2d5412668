import { ChatChannel, type CmdChatVO } from '#protocol/net';
import { ChatProxy } from '../chat/ChatProxy';
import { timeOf } from '../chat/records';

/** What was said in the room of a contest, the latest at the end. */
export const getChatMsg = (activityId: string): CmdChatVO[] =>
  ChatProxy.re
    .getChannelChats(ChatChannel.kuaFuRankActivity)
    .filter((chat) => chat.activityId === activityId)
    .sort((a, b) => timeOf(a) - timeOf(b));
