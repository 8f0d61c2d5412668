import { GlobalData } from '#data/player/GlobalData';
import { Hour, Minute } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleBots } from '#kit/sampleBots';
import type { MessageBody } from '#protocol/message';
import {
  CmdKFStallBattleRspMsg,
  CmdKFStallInfo,
  type CmdKFStallTeamInfo,
  CmdKFStallTip,
  CmdKFStallWeekTips,
  CmdKFStallWeekTipsPlayer,
} from '#protocol/net';
import { KFStallBattleVO } from './KFStallBattleVO';
import { KFStallMgr } from './KFStallMgr';
import { KFStallProxy } from './KFStallProxy';
import { KfStallRefMgr } from './StallRefs';

const COIN = 205016;
const [STREET, FREE, GUILD, SINGLE] = [1101, 9001, 9004, 9002];

const team = (i: number): MessageBody<CmdKFStallTeamInfo> => {
  const isHers = i === 2;
  const now = TimerUtils.serverTime;
  const talents = [101, 104, 106, 109, 112, 116].map((talentRefId, nth) => ({
    talentRefId,
    power: 9000 - 800 * nth,
    hp: Math.max(0, 900 - 240 * nth),
    maxHp: 900,
    order: (nth + i) % 4,
  }));
  return {
    playerId: isHers ? GlobalData.player.playerId : sampleBots.firstId + i,
    serverId: i % 2 ? 127 : 128,
    playerName: isHers ? GlobalData.player.nickname : sampleBots.names[i % 10]!,
    guildId: 7,
    guildName: '长乐坊',
    talents,
    power: 42_000 - 3000 * i,
    startTime: now - 3 * Hour,
    showTime: now - Minute,
    endTime: now + 5 * Hour,
    reward: [{ itemRefId: COIN, count: 7200, itemType: 1 }],
  };
};

/** Creates sample data of the night market: two thirds of the places are held, one of them by the player's team. */
function market(): void {
  const stalls = KfStallRefMgr.it.getAllRefs().map(({ stallRefId: refId, maxPlayers, redStar }) => {
    const places = Array.from({ length: maxPlayers }, (_, i) => ({ ...team(i), index: i + 1, rank: i + 1 }));
    const isHeld = ({ index }: { readonly index: number }): boolean => index % 3 !== 0 || refId === FREE;
    const guards = places
      .filter((place) => !isHeld(place))
      .map(({ index, rank, talents }) => ({ index, rank, talents }));
    return new CmdKFStallInfo({
      refId,
      decRedStars: redStar > 0 ? 1 : 0,
      monster: guards,
      teamInfos: places.filter(isHeld),
    } as never);
  });
  const leader = (i: number) =>
    new CmdKFStallWeekTipsPlayer({
      rank: i + 1,
      score: 180_000 - 24_000 * i,
      serverId: i % 2 ? 127 : 128,
      playerName: sampleBots.names[i],
      clothingRefIds: [501105, 506105, 508105],
    });
  KFStallMgr.it.updateStallVO(stalls);
  Object.assign(KFStallMgr.it, { serverIds: [127, 128, 129], enemyIds: [sampleBots.firstId + 1] });
  KFStallMgr.it.weekTips = new CmdKFStallWeekTips({
    players: [0, 1, 2, 3, 4].map(leader),
    guilds: [{ rank: 1, score: 900_000, guildName: '长乐坊', badgeRefId: 1, top1Player: leader(2) }],
  });
}

function stall(id: number) {
  market();
  return { stallVo: KFStallMgr.it.getStallVOByRefId(id)! };
}

function battle(isVictory: boolean): void {
  market();
  const lineup = (i: number, left: number) => ({
    player: { ...team(i), nickname: sampleBots.names[i] },
    talent: [1, 2, 3].map(() => ({ startMaxHp: 900, hp: 900, maxHp: 900, curHp: left })),
  });
  const result = { isVictory, selfLineup: lineup(0, 620), enemyLineup: lineup(1, isVictory ? 0 : 340) };
  const answer = new CmdKFStallBattleRspMsg({
    results: [result],
    occupy: isVictory,
    stallInfo: new CmdKFStallInfo({ refId: FREE }),
  } as never);
  KFStallProxy.re.curBattleInfo = new KFStallBattleVO(answer);
  KFStallProxy.re.curBattleInfo.show(answer.results[0]!);
}

const tips = () => {
  const [time, attacker] = [TimerUtils.serverTime, { atkPlayerId: sampleBots.firstId, atkPlayerName: '沈知意' }];
  return [
    { stallRefId: STREET, end: true, totalCount: 21_120, count: 21_120, time },
    { stallRefId: STREET, win: true, totalCount: 9000, count: 6300, ...attacker, time },
    {
      stallRefId: FREE,
      isKuaFu: true,
      surHpPercent: 35,
      decHpPercent: 65,
      count: 1,
      atkServerId: 127,
      ...attacker,
      time,
    },
  ].map((tip) => new CmdKFStallTip(tip));
};

export const sampleViewArguments = {
  StallStreetView: () => [1, 1] as const,
  StallDetailsView: () => [STREET] as const,
  StallDispatchDialog: () => [[], () => {}] as const,
  StallTipsView: tips,
  StallTeamView: () => [sampleBots.firstId, false] as const,
  KFStallServerView: market,
  KFStallFreeInfoView: () => stall(FREE),
  KFStallGuildInfoView: () => stall(GUILD),
  KFStallSingleInfoView: () => stall(SINGLE),
  KFStallMyInfoView: () => stall(FREE),
  KFStallChallengeView: () => {
    const { stallVo } = stall(FREE);
    return { stallVo, stallPointVO: stallVo.getInfo(1)! };
  },
  KFStallWinView: () => battle(true),
  KFStallLoseView: () => battle(false),
  KFStallPushView: market,
  KFStallWeekPushView: market,
};
