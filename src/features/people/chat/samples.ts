import { GlobalData } from '#data/player/GlobalData';
import { eCHAT_TAB, eGameServerMsgRefId } from '#framework/enums/chat';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleBots } from '#kit/sampleBots';
import type { MessageBody } from '#protocol/message';
import { ChatChannel, ChatType, type CmdChatPlayer, type CmdChatVO, CmdPlayerPersonalityType } from '#protocol/net';
import { ChatPrivateProxy } from './ChatPrivateProxy';
import { ChatProxy } from './ChatProxy';
import { GameServerMsgRefMgr } from './ChatRefs';
import { createCmdChat, createPlayer, ownChatSender } from './records';

const { GUILD, SYSTEM, PRIVATE } = eCHAT_TAB;
const { firstId, names } = sampleBots;
const victim = () => ({ playerId: firstId, name: names[0]! });

const somebody = (i: number): MessageBody<CmdChatPlayer> => ({
  playerId: firstId + i,
  playerName: names[i % names.length]!,
  vipLevel: i % 7,
  identityRefId: 1 + (i % 8),
  type: 1 + (i % 4),
  playerPersonality: [
    { type: CmdPlayerPersonalityType.avatar, refId: 110001 + (i % 8) },
    { type: CmdPlayerPersonalityType.chatBubble, refId: 130001 + (i % 6) },
    ...(i % 3 ? [] : [{ type: CmdPlayerPersonalityType.designation, refId: 140002 }]),
  ],
});

const WORDS = [
  '今天的花真好看#02#',
  '<img/src="http://x.test/a.png">',
  '我算了一下，今天净赚三千两，晚上请大家去茶楼听戏，一个都不许少，来晚了的人要替我擦一个月的柜台',
  '好',
  '&lt;b&gt;粗体&lt;/b&gt; #05##07#',
  'See you at the lantern fair tonight!',
];

/** Creates sample messages of several kinds. By default, as many as a channel can contain. */
export const sampleMessages = (channel: ChatChannel, count = 50): CmdChatVO[] =>
  Array.from({ length: count }, (_, i) => {
    const line = { channel, sendTime: TimerUtils.serverTime + i };
    const { dressShare } = eGameServerMsgRefId;
    if (i % 7 === 3) return createCmdChat({ ...line, type: ChatType.GameServerMsg, msg: WORDS[2]! }, null);
    if (i % 7 === 5) {
      const { msg } = GameServerMsgRefMgr.it.getGameServerMsgRefById(dressShare)!;
      const data = JSON.stringify({ type: dressShare, clothingRefIds: [], bg: '' });
      return createCmdChat({ ...line, type: ChatType.GameServerMsg, msg, data }, somebody(i));
    }
    return createCmdChat({ ...line, msg: WORDS[i % WORDS.length]! }, i % 4 === 2 ? ownChatSender() : somebody(i));
  });

export const sampleViewArguments = {
  /** Fills the world channel to its maximum, which is the slowest case for the chat window. */
  ChatDialogView: () => {
    for (const chat of sampleMessages(ChatChannel.World)) ChatProxy.re.setChannelChat(chat);
    return [];
  },
  'ChatDialogView:guild': () => {
    const { guildBossTips, guildConstructTips, guildNoctivagant } = eGameServerMsgRefId;
    for (const chat of sampleMessages(ChatChannel.Guild, 5)) ChatProxy.re.setChannelChat(chat);
    for (const [i, type] of [guildConstructTips, guildBossTips, guildNoctivagant].entries()) {
      const { msg } = GameServerMsgRefMgr.it.getGameServerMsgRefById(type)!;
      const line = { channel: ChatChannel.Guild, type: ChatType.GameServerMsg, msg, data: JSON.stringify({ type }) };
      ChatProxy.re.setChannelChat(createCmdChat(line, somebody(i)));
    }
    return [GUILD];
  },
  'ChatDialogView:project': () => {
    const { jianBao } = eGameServerMsgRefId;
    const data = JSON.stringify({ type: jianBao, investmentRefId: 3, order: 4, level: 5 });
    const line = { channel: ChatChannel.World, type: ChatType.GameServerMsg, msg: '', data };
    for (const sender of [somebody(1), ownChatSender()]) ChatProxy.re.setChannelChat(createCmdChat(line, sender));
    return [eCHAT_TAB.WORLD];
  },
  'ChatDialogView:system': () => [SYSTEM],
  'ChatDialogView:partners': () => {
    const { playerPersonality } = GlobalData.player.vo;
    const partners = names.slice(0, 3).map((playerName, i) =>
      createPlayer({
        playerId: firstId + i,
        playerName,
        playerPersonality,
        vipLevel: i,
        lastMsg: WORDS[i]!,
        lastSendTime: TimerUtils.serverTime - i,
        notReadCount: i,
      }),
    );
    ChatPrivateProxy.re.addPlayes(partners);
    return [PRIVATE];
  },
  'ChatDialogView:talk': () => {
    ChatPrivateProxy.re.addPlayes([createPlayer({ playerId: firstId, playerName: names[0]! })]);
    return [PRIVATE, firstId];
  },
  ChatInteractDialog: victim,
  ChatSpokesmanDialog: victim,
  ChatInteractPrank1Dialog: victim,
  ChatInteractPrank2Dialog: victim,
};
