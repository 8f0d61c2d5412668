import { FriendProxy } from '#features/people/friend/FriendProxy';
import { BuildingStarRestType } from '#framework/enums/troupe';
import { sampleBots } from '#kit/sampleBots';
import {
  CmdBuildingStarAuditionInfo,
  CmdBuildingStarAuditionPlayInfo,
  CmdBuildingStarAuditionRecord,
  CmdBuildingStarAuditionResultBC,
  CmdBuildingStarAuditionStartRspMsg,
  CmdBuildingStarCastEndBC,
  CmdBuildingStarCastVO,
  CmdBuildingStarSeasonTopInfo,
  CmdBuildingStarStageInfo,
  CmdBuildingStarTopImage,
  CmdItemVO,
  CmdOtherPlayerInfo,
  CmdRankType,
} from '#protocol/net';
import { BuildingStarProxy } from './BuildingStarProxy';
import { StarCurrency, XIN_QING, ZI_MING } from './BuildingStarRules';

const DAY = 86_400_000;
const AUDITION = 1;
const ROLE = 11;

const offer = () => new CmdBuildingStarAuditionResultBC({ auditionId: AUDITION, difficultyRefId: ROLE });

const answer = (myRank: number) =>
  new CmdBuildingStarAuditionStartRspMsg({
    difficultyRefId: ROLE,
    auditionInfo: new CmdBuildingStarAuditionInfo({
      playInfo: [new CmdBuildingStarAuditionPlayInfo({ difficultyRefId: ROLE, isAttend: true, myRank })],
      lastRecord: new CmdBuildingStarAuditionRecord({ score: 1782 }),
    }),
  });

/** Gives the player a signed role in a play, with the first act already finished. */
function signContract(): void {
  const { buildingStarAuditionVO: audition } = BuildingStarProxy.re;
  const played = new CmdBuildingStarStageInfo({ stageId: 1, score: 1782, star: 2 });
  audition.setBuildingStarCastSign(
    new CmdBuildingStarCastVO({ auditionId: AUDITION, difficultyRefId: ROLE, isSign: true, stages: [played] }),
  );
  audition.setNowSignAuditionId(AUDITION);
}

const curtain = (difficultyRefId: number) =>
  new CmdBuildingStarCastEndBC({
    difficultyRefId,
    totalScore: 5346,
    reward: [StarCurrency, ZI_MING].map((itemRefId) => ({ itemRefId, count: 53 })) as never,
  });

/** Makes a friend the player's companion for today's rest break. */
function addCompanion(): void {
  const { buildingStarTangquanVO: company } = BuildingStarProxy.re;
  const [friend] = FriendProxy.re.getFriendList();
  if (friend) company.setCoopPlayer(new CmdOtherPlayerInfo({ playerId: friend.playerId }));
}

const rested = () => [21, [new CmdItemVO({ itemRefId: XIN_QING, count: 16n })]] as const;

const { buildingStarFinishCount: SHOWS, buildingStarScore: SCORE } = CmdRankType;
const winners = () =>
  [SHOWS, SCORE].map(
    (rankType, i) =>
      new CmdBuildingStarTopImage({
        rankType,
        playerName: sampleBots.names[i],
        clothingRefId: i ? [501106, 502106, 506106, 508106] : [],
      }),
  );

/** Sets the winners of a season that has just ended. */
function endSeason(): void {
  const { buildingStarRankTopHistoryVO: history } = BuildingStarProxy.re;
  for (const image of winners()) history.setTop1Info(image.rankType, image);
}

/** Begins the second season, so that the stage shows the winners of the first. */
function addPastSeason(): void {
  const { buildingStarMainVO: now, buildingStarRankTopHistoryVO: history } = BuildingStarProxy.re;
  if (now.globalInfo) now.globalInfo.season = 2;
  const closeTime = now.openTime;
  const past = { season: 1, openTime: closeTime - 14 * DAY, closeTime, images: winners() };
  history.setCmdBuildingStarRankTopSeasonInfo([new CmdBuildingStarSeasonTopInfo(past)]);
}

export const sampleViewArguments = {
  BuildingStarPearOrchardAuditionSucAndFailDialog: () => answer(3),
  'BuildingStarPearOrchardAuditionSucAndFailDialog:none': () => answer(0),
  BuildingStarPearOrchardAuditionSucDialog: offer,
  BuildingStarPearOrchardContractView: offer,
  BuildingStarPearOrchardShowView: signContract,
  BuildingStarPearOrchardDramaEndDialog: () => curtain(ROLE),
  'BuildingStarPearOrchardDramaEndDialog:lead': () => curtain(33),
  BuildingStarTangquanDialog: () => [BuildingStarRestType.RestType1],
  'BuildingStarTangquanDialog:together'() {
    addCompanion();
    return [BuildingStarRestType.RestType2];
  },
  BuildingStarTangquanFriendDialog: () => [BuildingStarRestType.RestType3],
  BuildingStarTangquanShowDialog: rested,
  'BuildingStarTangquanShowDialog:together'() {
    addCompanion();
    return rested();
  },
  BuildingStarScriptGagsSingleShowView: () => 1,
  BuildingStarRankActivityRewardView: () => SCORE,
  BuildingStarRankView: () => [AUDITION, ROLE],
  BuildingStarTheatreStageView: addPastSeason,
  BuildingStarTheatrePastDialog: addPastSeason,
  BuildingStarTheatrePumpDialog: endSeason,
  BuildingStarTheatreStageGoToDialog: () => SCORE,
};
