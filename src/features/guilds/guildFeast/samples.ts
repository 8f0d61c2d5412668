import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { Minute } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleBots } from '#kit/sampleBots';
import { CmdCode } from '#protocol/codes';
import {
  ChatChannel,
  ChatType,
  CmdChatVO,
  CmdGuildFeastFireworkBC,
  CmdGuildFeastInfoRspMsg,
  CmdGuildFeastPlayerInfo,
  CmdGuildFeastRankRspMsg,
  CmdGuildFeastStatus,
  CmdGuildFeastVO,
  TaskState,
} from '#protocol/net';
import { GuildFeastProxy } from './GuildFeastProxy';
import { GuildFeastRefMgr } from './GuildFeastRefMgr';

const { firstId: FIRST, names: NAMES } = sampleBots;

const guest = (i: number) => ({
  playerId: FIRST + i,
  nickname: NAMES[i % NAMES.length]!,
  playerPersonality: [{ type: 1, refId: 110001 + (i % 8) }],
  vipLevel: i % 9,
});

/**
 * Stores a sample feast at the given stage in the proxy. The host is the second candidate or, with `isHost`, the
 * player.
 */
function showFeast(status: CmdGuildFeastStatus, { guests = 0, isHost = false, candidates = 4 } = {}): void {
  const { player } = GlobalData;
  const openTime = guests > 0 ? TimerUtils.serverTime - 7 * Minute : 0;
  const feast = new CmdGuildFeastVO({
    status,
    thisCmdGuildFeastPlayerVO: isHost
      ? { ...guest(0), playerId: player.playerId, nickname: player.nickname }
      : guest(1),
    setOpen: openTime > 0,
    openTime,
    anyMemberHomeAreaUnlock: true,
    tasks: [30, 22, 34, 9].map((progress, i) => ({
      refId: i + 1,
      progress,
      state: progress >= 30 ? TaskState.Achieved : TaskState.Accepted,
    })),
    attendPlayers: Array.from({ length: guests }, (_, i) => guest(i)),
    voteInfos: Array.from({ length: candidates }, (_, i) => ({
      playerId: FIRST + i,
      playerName: NAMES[i]!,
      num: status === CmdGuildFeastStatus.Guild_Feast_Apply ? 0 : 9 - 2 * i,
    })),
  });
  const playerInfo = new CmdGuildFeastPlayerInfo({
    voteTimes: 1,
    votePlayerIds: [FIRST + 1],
    donateCount: 18,
    rewardDonate: [1],
  });
  GuildFeastProxy.re.keep(new CmdGuildFeastInfoRspMsg({ feast, playerInfo }));
}

const { Guild_Feast_Apply, Guild_Feast_Vote, Guild_Feast_Task, Guild_Feast_Open } = CmdGuildFeastStatus;
const dish = (refId: number) => GuildFeastRefMgr.it.getTaskRef(refId)!;

/** Simulates the ranking of candidates, which the server sends only to members of a guild. */
function showRanking(): void {
  const rankInfos = [0, 1, 2, 3, 4].map((i) => ({ ...guest(i), playerName: NAMES[i], playerScore: 12 - 2 * i }));
  const answer = new CmdGuildFeastRankRspMsg({ rankInfos, myRank: { myRank: 3, myScore: 8 } } as never);
  clock.once(200, rankInfos, () => AppFacade.it.tell(CmdCode.GuildFeastRank, answer));
}

/** Shows a guest's fireworks and chat messages of other guests. */
function cheer(): number {
  showFeast(Guild_Feast_Open, { guests: 30 });
  const news = new CmdGuildFeastFireworkBC({ player: guest(3), count: 5, reward: [] });
  clock.once(100, guest, () => AppFacade.it.tell(CmdCode.GuildFeastFireworkBc, news));
  for (const [i, msg] of ['干杯！', '', '', '', '今晚的烟花真好看 #01#'].entries()) {
    const chat = new CmdChatVO({
      channel: ChatChannel.Guild,
      type: ChatType.NormalMsg,
      msg,
      sender: guest(i),
    } as never);
    if (msg) clock.once(100, chat, () => AppFacade.it.sendNotification(NotifyName.CHAT_INFO_UPDATE, chat));
  }
  return FIRST + 1;
}

export const sampleViewArguments = {
  GuildFeastRank: showRanking,
  GuildFeastMain: () => showFeast(Guild_Feast_Apply),
  'GuildFeastMain:none': () => showFeast(Guild_Feast_Apply, { candidates: 0 }),
  'GuildFeastMain:vote': () => showFeast(Guild_Feast_Vote),
  'GuildFeastMain:raise': () => showFeast(Guild_Feast_Task),
  'GuildFeastMain:open': () => showFeast(Guild_Feast_Open, { guests: 20 }),
  'GuildFeastMain:host': () => showFeast(Guild_Feast_Open, { isHost: true }),
  GuildFeastFoodTips: () => {
    showFeast(Guild_Feast_Task);
    return dish(3);
  },
  GuildFeastBuySingleDialog: () => {
    showFeast(Guild_Feast_Task);
    return [dish(2)] as const;
  },
  GuildFeastDonateRewardDialog: () => showFeast(Guild_Feast_Task),
  ManorGuildFeastView: () => {
    showFeast(Guild_Feast_Open, { guests: 30 });
    return FIRST + 1;
  },
  'ManorGuildFeastView:cheer': cheer,
  'ManorGuildFeastView:host': () => showFeast(Guild_Feast_Open, { isHost: true }),
};
