import { bool, double, enumOf, int32, int64, message, optional, repeated, required, string } from '../message';
import { CmdOtherPlayerInfo } from './friends';
import { CmdItemVO } from './items';
import { CmdClothingStageBattleInfo } from './outfits';
import { CmdPlayerPersonality } from './player-record';
import { CmdMyRankDataInfo, CmdRankDataInfo } from './ranks';
import type { TaskState } from './tasks';

export enum CmdBuildingStarNewPKResult {
  TYPE_PK_WIN = 1,
  TYPE_PK_DRAW = 2,
  TYPE_PK_LOST = 3,
}

export class CmdBuildingStarInfoReqMsg extends message({}) {}

export class CmdBuildingStarInfoRspMsg extends message({
  globalInfo: optional(1, () => CmdBuildingStarGlobalInfo),
  popularityLevel: optional(2, int32),
  buyVitTimes: optional(3, int32),
  seasonTaskProgress: optional(4, int32),
  seasonTaskState: optional(5, int32),
  playerRankInfo: repeated(6, () => CmdBuildingStarPlayerRankInfo),
  startAuditionIds: repeated(7, int32),
  levelRewardRefIds: repeated(8, int32),
  nowSignAuditionId: optional(9, int32),
}) {}

export class CmdBuildingStarAuditionStartReqMsg extends message({
  auditionId: required(1, int32),
  difficultyRefId: required(2, int32),
  clothingRefId: repeated(3, int32),
}) {}

export class CmdBuildingStarAuditionStartRspMsg extends message({
  difficultyRefId: optional(1, int32),
  auditionInfo: optional(2, () => CmdBuildingStarAuditionInfo),
  castInfo: optional(3, () => CmdBuildingStarCastVO),
  info: optional(4, () => CmdClothingStageBattleInfo),
}) {}

export class CmdBuildingStarAuditionRankReqMsg extends message({
  auditionId: required(1, int32),
  difficultyRefId: required(2, int32),
  index: optional(4, int32, 1),
  pageSize: optional(5, int32),
}) {}

export class CmdBuildingStarAuditionRankRspMsg extends message({
  rankInfos: repeated(1, () => CmdRankDataInfo),
  myRank: optional(2, () => CmdMyRankDataInfo),
}) {}

export class CmdBuildingStarCastSignReqMsg extends message({
  auditionId: optional(1, int32),
}) {}

export class CmdBuildingStarCastSignRspMsg extends message({
  castInfo: optional(1, () => CmdBuildingStarCastVO),
  nowSignAuditionId: optional(2, int32),
}) {}

export class CmdBuildingStarCastGiveUpReqMsg extends message({
  auditionId: optional(1, int32),
}) {}

export class CmdBuildingStarCastGiveUpRspMsg extends message({
  castInfo: optional(1, () => CmdBuildingStarCastVO),
  nowSignAuditionId: optional(2, int32),
}) {}

export class CmdBuildingStarCastProcessReqMsg extends message({
  auditionId: required(1, int32),
  chooseId: optional(2, int32),
}) {}

export class CmdBuildingStarCastProcessRspMsg extends message({
  castInfo: optional(1, () => CmdBuildingStarCastVO),
  reward: repeated(2, () => CmdItemVO),
  cost: repeated(3, () => CmdItemVO),
  buffIds: repeated(4, int32),
}) {}

export class CmdBuildingStarCastBattleReqMsg extends message({
  auditionId: required(1, int32),
  clothingRefId: repeated(2, int32),
}) {}

export class CmdBuildingStarCastBattleRspMsg extends message({
  castInfo: optional(1, () => CmdBuildingStarCastVO),
  clothesStageRefId: optional(2, int32),
  info: optional(3, () => CmdClothingStageBattleInfo),
}) {}

export class CmdBuildingStarTaskRewardReqMsg extends message({
  refId: optional(1, int32),
}) {}

export class CmdBuildingStarTaskRewardRspMsg extends message({
  task: optional(1, () => CmdBuildingStarTaskInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdBuildingStarRankRewardReqMsg extends message({
  rankType: optional(1, int32),
}) {}

export class CmdBuildingStarRankRewardRspMsg extends message({
  rankInfo: optional(1, () => CmdBuildingStarPlayerRankInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdBuildingStarLevelUpReqMsg extends message({}) {}

export class CmdBuildingStarLevelUpRspMsg extends message({
  popularityLevel: optional(1, int32),
}) {}

export class CmdBuildingStarLevelRewardReqMsg extends message({
  levelRewardRefId: optional(1, int32),
}) {}

export class CmdBuildingStarLevelRewardRspMsg extends message({
  levelRewardRefIds: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdBuildingStarChangeRankTopImageReqMsg extends message({
  rankType: required(1, int32, 1),
  clothingRefId: repeated(2, int32),
}) {}

export class CmdBuildingStarChangeRankTopImageRspMsg extends message({
  rankType: optional(1, int32),
  clothingRefId: repeated(2, int32),
}) {}

export class CmdBuildingStarRankTopHistoryReqMsg extends message({
  season: optional(1, int32),
}) {}

export class CmdBuildingStarRankTopHistoryRspMsg extends message({
  seasonInfos: repeated(1, () => CmdBuildingStarSeasonTopInfo),
}) {}

export class CmdBuildingStarSeasonTaskRewardReqMsg extends message({}) {}

export class CmdBuildingStarSeasonTaskRewardRspMsg extends message({
  seasonTaskState: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdBuildingStarAuditionResultBC extends message({
  auditionId: optional(1, int32),
  difficultyRefId: optional(2, int32),
}) {}

export class CmdBuildingStarTaskChangeBC extends message({
  task: optional(1, () => CmdBuildingStarTaskInfo),
}) {}

export class CmdBuildingStarSeasonTaskChangeBC extends message({
  seasonTaskProgress: optional(1, int32),
  seasonTaskState: optional(2, int32),
}) {}

export class CmdBuildingStarRestInviteBC extends message({
  playerId: optional(1, int32),
}) {}

export class CmdBuildingStarRestInviteResultBC extends message({
  coopPlayer: optional(1, () => CmdOtherPlayerInfo),
  playerId: optional(2, int32),
}) {}

export class CmdBuildingStarCastEndBC extends message({
  difficultyRefId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
  totalScore: optional(3, int64),
}) {}

export class CmdBuildingStarNewInfoReqMsg extends message({}) {}

export class CmdBuildingStarNewInfoRspMsg extends message({
  globalInfo: optional(1, () => CmdBuildingStarNewGlobalInfo),
  playerInfo: optional(2, () => CmdBuildingStarNewPlayerInfo),
  canRankReward: optional(3, bool),
  curRank: optional(4, int32),
}) {}

export class CmdBuildingStarNewInfoBC extends message({
  globalInfo: optional(1, () => CmdBuildingStarNewGlobalInfo),
  playerInfo: optional(2, () => CmdBuildingStarNewPlayerInfo),
}) {}

export class CmdBuildingStarNewPlayerInfo extends message({
  clothingRefIds: repeated(1, int32),
  partners: repeated(2, int32),
  rankReward: optional(3, bool),
  clothingScore: optional(4, int64),
}) {}

export class CmdBuildingStarNewLineUpSaveReqMsg extends message({
  playerInfo: optional(1, () => CmdBuildingStarNewPlayerInfo),
}) {}

export class CmdBuildingStarNewLineUpSaveRspMsg extends message({
  playerInfo: optional(1, () => CmdBuildingStarNewPlayerInfo),
}) {}

export class CmdBuildingStarNewHeatRankInfoReqMsg extends message({
  season: optional(1, int32),
}) {}

export class CmdBuildingStarNewHeatRankInfoRspMsg extends message({
  season: optional(1, int32),
  players: repeated(2, () => CmdBuildingStarNewRankPlayer),
  myInfos: optional(3, () => CmdBuildingStarNewRankPlayer),
}) {}

export class CmdBuildingStarNewRankPlayer extends message({
  rank: optional(1, int32),
  playerId: optional(2, int32),
  playerName: optional(3, string),
  serverId: optional(4, int32),
  score: optional(5, int64),
  difficulty: optional(6, int32),
  playerPersonality: repeated(7, () => CmdPlayerPersonality),
  vipLevel: optional(8, int32),
  popularityLevel: optional(9, int32),
}) {}

export class CmdBuildingStarNewHeatRankDownBC extends message({}) {}

export class CmdBuildingStarNewGainRankRewardReqMsg extends message({}) {}

export class CmdBuildingStarNewGainRankRewardRspMsg extends message({
  playerInfo: optional(1, () => CmdBuildingStarNewPlayerInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdBuildingStarNewPKMatchReqMsg extends message({}) {}

export class CmdBuildingStarNewPkMatchRspMsg extends message({
  self: optional(1, () => CmdBuildingStarNewPKPlayer),
  enemy: optional(2, () => CmdBuildingStarNewPKPlayer),
  result: optional(3, enumOf<typeof CmdBuildingStarNewPKResult>()),
  originHeat: optional(4, int32),
  changeHeat: optional(5, int32),
  rankChange: optional(6, int32),
  reward: repeated(7, () => CmdItemVO),
}) {}

export class CmdBuildingStarNewPKPlayer extends message({
  playerName: optional(1, string),
  serverId: optional(2, int32),
  playerPersonality: repeated(3, () => CmdPlayerPersonality),
  vipLevel: optional(4, int32),
  rank: optional(5, int32),
  totalScore: optional(6, int64),
  clothingScore: optional(7, int64),
  partnerPercent: optional(8, int32),
  clothingRefId: repeated(9, int32),
}) {}

export class CmdBuildingStarNewBattleReportReqMsg extends message({}) {}

export class CmdBuildingStarNewBattleReportRspMsg extends message({
  reports: repeated(1, () => CmdBuildingStarNewReport),
}) {}

export class CmdBuildingStarNewViewReportTargetReqMsg extends message({
  uniqueId: optional(1, int64),
}) {}

export class CmdBuildingStarNewViewReportTargetRspMsg extends message({
  target: optional(1, () => CmdBuildingStarNewTarget),
}) {}

export class CmdBuildingStarNewViewRankPlayerReqMsg extends message({
  playerId: optional(1, int32),
}) {}

export class CmdBuildingStarNewViewRankPlayerRspMsg extends message({
  target: optional(1, () => CmdBuildingStarNewTarget),
}) {}

export class CmdBuildingStarNewPlayInfoReqMsg extends message({}) {}

export class CmdBuildingStarNewPlayInfoRspMsg extends message({
  play: optional(1, () => CmdBuildingStarNewPlayVO),
}) {}

export class CmdBuildingStarNewPlayStartReqMsg extends message({
  stageId: optional(1, int32),
}) {}

export class CmdBuildingStarNewPlayStartRspMsg extends message({
  play: optional(1, () => CmdBuildingStarNewPlayVO),
}) {}

export class CmdBuildingStarNewPlayProcessReqMsg extends message({
  chooseId: optional(1, int32),
}) {}

export class CmdBuildingStarNewPlayProcessRspMsg extends message({
  play: optional(1, () => CmdBuildingStarNewPlayVO),
}) {}

export class CmdBuildingStarNewPlayBattleReqMsg extends message({
  clothingRefId: repeated(1, int32),
}) {}

export class CmdBuildingStarNewPlayBattleRspMsg extends message({
  play: optional(1, () => CmdBuildingStarNewPlayVO),
  clothesStageRefId: optional(2, int32),
  info: optional(3, () => CmdClothingStageBattleInfo),
}) {}

export class CmdBuildingStarNewPlayScoreRewardReqMsg extends message({
  rewardId: optional(1, int32),
}) {}

export class CmdBuildingStarNewPlayScoreRewardRspMsg extends message({
  play: optional(1, () => CmdBuildingStarNewPlayVO),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdBuildingStarNewRankTopHistoryReqMsg extends message({
  season: optional(1, int32),
}) {}

export class CmdBuildingStarNewRankTopHistoryRspMsg extends message({
  infos: repeated(1, () => CmdBuildingStarNewTopHistory),
}) {}

export class CmdBuildingStarNewMatchPlayerInfoReqMsg extends message({
  playerId: required(1, int32),
  matchScore: required(2, int64),
  winRate: required(3, double),
  excludeId: required(4, int32),
}) {}

export class CmdBuildingStarGlobalInfo extends message({
  openTime: optional(1, int64),
  endTime: optional(2, int64),
  closeTime: optional(3, int64),
  season: optional(4, int32),
  startTime: optional(5, int64),
}) {}

export class CmdBuildingStarPlayerRankInfo extends message({
  rankType: optional(1, int32),
  rank: optional(2, int32),
  getRankReward: optional(3, bool),
}) {}

export class CmdBuildingStarStageInfo extends message({
  stageId: optional(1, int32),
  score: optional(2, int64),
  star: optional(3, int32),
}) {}

export class CmdBuildingStarCastVO extends message({
  auditionId: optional(1, int32),
  difficultyRefId: optional(2, int32),
  isSign: optional(3, bool),
  isGiveUp: optional(4, bool),
  stages: repeated(5, () => CmdBuildingStarStageInfo),
  curStage: optional(6, int32),
  passPlot: optional(7, bool),
}) {}

export class CmdBuildingStarAuditionPlayInfo extends message({
  difficultyRefId: optional(1, int32),
  isAttend: optional(2, bool),
  myRank: optional(3, int32),
}) {}

export class CmdBuildingStarAuditionRecord extends message({
  score: optional(1, int64),
}) {}

export class CmdBuildingStarAuditionInfo extends message({
  playInfo: repeated(1, () => CmdBuildingStarAuditionPlayInfo),
  lastRecord: optional(2, () => CmdBuildingStarAuditionRecord),
}) {}

export class CmdBuildingStarTaskInfo extends message({
  refId: optional(1, int32),
  progress: optional(2, int64),
  state: optional(3, enumOf<typeof TaskState>()),
}) {}

export class CmdBuildingStarTopImage extends message({
  rankType: optional(1, int32),
  clothingRefId: repeated(2, int32),
  playerName: optional(3, string),
  playerPersonality: repeated(4, () => CmdPlayerPersonality),
}) {}

export class CmdBuildingStarSeasonTopInfo extends message({
  season: optional(1, int32),
  images: repeated(2, () => CmdBuildingStarTopImage),
  openTime: optional(3, int64),
  closeTime: optional(4, int64),
}) {}

export class CmdBuildingStarNewGlobalInfo extends message({
  season: optional(1, int32),
  refId: optional(2, int32),
  serverIds: repeated(3, int32),
  status: optional(4, int32),
}) {}

export class CmdBuildingStarNewPlayVO extends message({
  curStage: optional(1, int32),
  passPlot: optional(2, bool),
  difficulty: optional(3, int32),
  stages: repeated(4, () => CmdBuildingStarStageInfo),
  rewardIds: repeated(5, int32),
  buffIds: repeated(6, int32),
  end: optional(7, bool),
}) {}

export class CmdBuildingStarNewPartnerInfo extends message({
  refId: optional(1, int32),
  star: optional(2, int32),
}) {}

export class CmdBuildingStarNewReport extends message({
  uniqueId: optional(1, int64),
  pkResult: optional(2, enumOf<typeof CmdBuildingStarNewPKResult>()),
  enemy: optional(3, () => CmdBuildingStarNewPKPlayer),
  originHeat: optional(4, int32),
  changeHeat: optional(5, int32),
  difficulty: optional(6, int32),
  time: optional(7, int64),
}) {}

export class CmdBuildingStarNewTarget extends message({
  playerName: optional(1, string),
  serverId: optional(2, int32),
  clothingRefIds: repeated(3, int32),
  partners: repeated(4, () => CmdBuildingStarNewPartnerInfo),
  clothingScore: optional(5, int64),
  totalScore: optional(6, int64),
}) {}

export class CmdBuildingStarNewTopPlayer extends message({
  playerName: optional(1, string),
  serverId: optional(2, int32),
  clothingRefId: repeated(3, int32),
}) {}

export class CmdBuildingStarNewTopHistory extends message({
  playName: optional(1, string),
  openTime: optional(2, int64),
  closeTime: optional(3, int64),
  top: optional(4, () => CmdBuildingStarNewTopPlayer),
}) {}

export class CmdBuildingStarAuditionInfoReqMsg extends message({
  auditionId: optional(1, int32),
}) {}

export class CmdBuildingStarAuditionInfoRspMsg extends message({
  auditionInfo: optional(1, () => CmdBuildingStarAuditionInfo),
}) {}

export class CmdBuildingStarCastInfoReqMsg extends message({}) {}

export class CmdBuildingStarCastInfoRspMsg extends message({
  castInfos: repeated(1, () => CmdBuildingStarCastVO),
  nowSignAuditionId: optional(2, int32),
}) {}

export class CmdBuildingStarCastStartReqMsg extends message({
  auditionId: optional(1, int32),
  stageId: optional(2, int32),
}) {}

export class CmdBuildingStarCastStartRspMsg extends message({
  castInfo: optional(1, () => CmdBuildingStarCastVO),
}) {}

export class CmdBuildingStarTaskInfoReqMsg extends message({}) {}

export class CmdBuildingStarTaskInfoRspMsg extends message({
  tasks: repeated(1, () => CmdBuildingStarTaskInfo),
}) {}

export class CmdBuildingStarRestInfoReqMsg extends message({}) {}

export class CmdBuildingStarRestInfoRspMsg extends message({
  coopPlayer: optional(1, () => CmdOtherPlayerInfo),
  invites: repeated(2, int32),
  receives: repeated(3, int32),
  selectList: repeated(4, () => CmdOtherPlayerInfo),
}) {}

export class CmdBuildingStarRestReqMsg extends message({
  refId: optional(1, int32),
}) {}

export class CmdBuildingStarRestRspMsg extends message({
  refId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdBuildingStarBuyVitReqMsg extends message({}) {}

export class CmdBuildingStarBuyVitRspMsg extends message({
  buyVitTimes: optional(1, int32),
}) {}

export class CmdBuildingStarRestInviteReqMsg extends message({
  playerId: optional(1, int32),
}) {}

export class CmdBuildingStarRestInviteRspMsg extends message({
  playerId: optional(1, int32),
}) {}

export class CmdBuildingStarRestInviteRevokeReqMsg extends message({
  playerId: optional(1, int32),
}) {}

export class CmdBuildingStarRestInviteRevokeRspMsg extends message({
  playerId: optional(1, int32),
}) {}

export class CmdBuildingStarRestDealWithInviteReqMsg extends message({
  playerId: optional(1, int32),
}) {}

export class CmdBuildingStarRestDealWithInviteRspMsg extends message({
  coopPlayer: optional(1, () => CmdOtherPlayerInfo),
}) {}

export class CmdBuildingStarGlobalInfoChangeBC extends message({
  globalInfo: optional(1, () => CmdBuildingStarGlobalInfo),
}) {}

export class CmdBuildingStarRankEndBC extends message({
  images: repeated(1, () => CmdBuildingStarTopImage),
}) {}

export class CmdBuildingStarNewMatchPlayerInfoRspMsg extends message({}) {}
