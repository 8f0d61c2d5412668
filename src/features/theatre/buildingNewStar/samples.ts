import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { Day } from '#framework/constants';
import { SocketMgr } from '#framework/net/SocketMgr';
import { sampleBots } from '#kit/sampleBots';
import { CmdCode } from '#protocol/codes';
import {
  CmdBuildingStarNewPKResult,
  CmdBuildingStarNewPkMatchRspMsg,
  CmdBuildingStarNewPlayVO,
  CmdBuildingStarNewTopHistory,
  CmdClothingStageBattleInfo,
} from '#protocol/net';
import { BuildingStarNewPlayVO } from './BuildingStarNewPlayVO';
import { BuildingStarNewProxy } from './BuildingStarNewProxy';

const MONDAY = Date.UTC(2026, 4, 31, 16);
const LANTERNS = [501101, 502101, 506101, 508101, 511101];
const TEA = [501103, 506103, 508103, 509103, 511103];
const { firstId, names } = sampleBots;

const side = (name: number, clothingRefId: number[], clothingScore: number, rank: number) => ({
  playerName: names[name]!,
  serverId: 128,
  vipLevel: name,
  rank,
  clothingRefId,
  clothingScore,
  playerPersonality: [{ type: 1, refId: 110001 + name }],
  partnerPercent: 300,
  totalScore: Math.floor(clothingScore * 1.03),
});

const match = (result: CmdBuildingStarNewPKResult) =>
  new CmdBuildingStarNewPkMatchRspMsg({
    self: side(0, LANTERNS, 1782, 12),
    enemy: side(2, TEA, 1240, 9),
    result,
    originHeat: 95,
    changeHeat: result === CmdBuildingStarNewPKResult.TYPE_PK_WIN ? 30 : 5,
    rankChange: -3,
    reward: [{ itemRefId: 200067, count: 3 }] as never,
  });

const past = (season: number) =>
  new CmdBuildingStarNewTopHistory({
    playName: ['灯下奇缘', '白茶记', '月上绣楼'][season]!,
    openTime: MONDAY + 7 * season * Day,
    closeTime: MONDAY + (7 * season + 6) * Day,
  });

/** Creates a finished play with the results of three contests. */
function finishedPlay(): BuildingStarNewPlayVO {
  const stages = [3, 2, 2].map((star, i) => ({ stageId: i + 1, score: 2410 - 300 * i, star }));
  const play = new CmdBuildingStarNewPlayVO({ difficulty: 1, stages, end: true });
  return new BuildingStarNewPlayVO(BuildingStarNewProxy.re.getBuildingNewStarMainVO).setData(play);
}

/** Saves a line-up for the theatre's audition matches, then plays the given number of matches. */
async function playMatches(matches = 0): Promise<void> {
  const { re } = BuildingStarNewProxy;
  const partners = TalentProxy.re.getTalentRefIds().slice(0, 2);
  await re.sendBuildingStarNewLineUpSave(LANTERNS, partners, false);
  // `send` doesn't notify listeners, so no match view opens.
  for (let i = 0; i < matches; i++) await SocketMgr.it.send(CmdCode.BuildingStarNewPkMatch);
}

/** Plays an audition match and returns the id of the oldest match report; 0 if the player can't play yet. */
async function matchReportId(): Promise<number | bigint> {
  await playMatches(1).catch(() => {});
  const news = await BuildingStarNewProxy.re.sendBuildingStarNewBattleReport().catch(() => null);
  return news?.reports[0]?.uniqueId ?? 0;
}

/** Gives the player the lead role, with two acts played. */
async function giveLeadRole(): Promise<void> {
  const { re } = BuildingStarNewProxy;
  await re.sendBuildingStarNewPlayInfo();
  const stages = [3, 2].map((star, i) => ({ stageId: i + 1, score: 2410 - 300 * i, star }));
  re.getBuildingStarNewPlayVO?.setData(new CmdBuildingStarNewPlayVO({ difficulty: 1, stages }));
}

export const sampleViewArguments = {
  'BuildingNewStarAuditionView:ready': () => playMatches(4),
  'BuildingNewStarSchemeDialog:ready': playMatches,
  'BuildingNewStarBackstageSelectDialog:ready': playMatches,
  'BuildingNewStarReportDialog:matches': () => playMatches(4),
  'BuildingNewStarAuditionAction:lead': giveLeadRole,
  BuildingNewStarAuditionFightLoadingView: () => match(CmdBuildingStarNewPKResult.TYPE_PK_WIN),
  BuildingNewStarSucDialog: () => match(CmdBuildingStarNewPKResult.TYPE_PK_WIN),
  BuildingNewStarLoseDialog: () => match(CmdBuildingStarNewPKResult.TYPE_PK_LOST),
  BuildingNewStarTheatrePast: () => [[0, 1, 2].map(past), () => {}],
  BuildingNewStarSchemePreView: matchReportId,
  BuildingNewStarSchemeRankPreView: () => firstId,
  BuildingNewStarPlayEndDialog: finishedPlay,
  BuildingStarPlaySuccess: () =>
    new CmdClothingStageBattleInfo({
      star: 2,
      scoreInfo: [
        { styleRefId: 1, score: 980 },
        { styleRefId: 2, score: 802 },
      ] as never,
    }),
};
