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

/** Requests the theatre troupe's season, and the player's popularity, season task and ranks. */
export class CmdBuildingStarInfoReqMsg extends message({}) {}

/** Response with the theatre troupe's season, and the player's popularity, season task and ranks. */
export class CmdBuildingStarInfoRspMsg extends message({
  globalInfo: optional(1, () => CmdBuildingStarGlobalInfo),
  popularityLevel: optional(2, int32),
  buyVitTimes: optional(3, int32),
  seasonTaskProgress: optional(4, int32),
  seasonTaskState: optional(5, int32),
  /** The player's ranks in the last finished season. */
  playerRankInfo: repeated(6, () => CmdBuildingStarPlayerRankInfo),
  startAuditionIds: repeated(7, int32),
  levelRewardRefIds: repeated(8, int32),
  /** Id of the audition that led to the player's current contract; 0 for no contract. */
  nowSignAuditionId: optional(9, int32),
}) {}

/** Auditions for a theatre role with an outfit. */
export class CmdBuildingStarAuditionStartReqMsg extends message({
  auditionId: required(1, int32),
  difficultyRefId: required(2, int32),
  clothingRefId: repeated(3, int32),
}) {}

/** Response with the jury's verdict, the player's rank and, if successful, the offered role. */
export class CmdBuildingStarAuditionStartRspMsg extends message({
  difficultyRefId: optional(1, int32),
  auditionInfo: optional(2, () => CmdBuildingStarAuditionInfo),
  castInfo: optional(3, () => CmdBuildingStarCastVO),
  info: optional(4, () => CmdClothingStageBattleInfo),
}) {}

/** Requests the ranking of the candidates for a theatre role. */
export class CmdBuildingStarAuditionRankReqMsg extends message({
  auditionId: required(1, int32),
  difficultyRefId: required(2, int32),
  index: optional(4, int32, 1),
  pageSize: optional(5, int32),
}) {}

/** Response with the candidates for a theatre role, ranked by score, and the player's own rank. */
export class CmdBuildingStarAuditionRankRspMsg extends message({
  rankInfos: repeated(1, () => CmdRankDataInfo),
  myRank: optional(2, () => CmdMyRankDataInfo),
}) {}

/** Accepts an offered theatre role and signs the contract. */
export class CmdBuildingStarCastSignReqMsg extends message({
  auditionId: optional(1, int32),
}) {}

/** Response with the theatre role for which the player has signed the contract. */
export class CmdBuildingStarCastSignRspMsg extends message({
  castInfo: optional(1, () => CmdBuildingStarCastVO),
  nowSignAuditionId: optional(2, int32),
}) {}

/** Declines an offered theatre role, or leaves a play for which the player has a contract. */
export class CmdBuildingStarCastGiveUpReqMsg extends message({
  auditionId: optional(1, int32),
}) {}

/** Response with the theatre role that the player has declined or given up. */
export class CmdBuildingStarCastGiveUpRspMsg extends message({
  castInfo: optional(1, () => CmdBuildingStarCastVO),
  nowSignAuditionId: optional(2, int32),
}) {}

/** Finishes the story of the current act, so that the act's contest can begin. */
export class CmdBuildingStarCastProcessReqMsg extends message({
  auditionId: required(1, int32),
  /** Number of the answer chosen in the story, from 1; 0 if there was no choice. */
  chooseId: optional(2, int32),
}) {}

/** Response with the gift or the contest bonus that the player's answer has brought. */
export class CmdBuildingStarCastProcessRspMsg extends message({
  castInfo: optional(1, () => CmdBuildingStarCastVO),
  reward: repeated(2, () => CmdItemVO),
  cost: repeated(3, () => CmdItemVO),
  buffIds: repeated(4, int32),
}) {}

/** Competes with an outfit in the contest that ends the current act of a play. */
export class CmdBuildingStarCastBattleReqMsg extends message({
  auditionId: required(1, int32),
  clothingRefId: repeated(2, int32),
}) {}

/** Response with the jury's verdict, and the player's new progress in the play. */
export class CmdBuildingStarCastBattleRspMsg extends message({
  castInfo: optional(1, () => CmdBuildingStarCastVO),
  clothesStageRefId: optional(2, int32),
  info: optional(3, () => CmdClothingStageBattleInfo),
}) {}

/** Claims the reward of a theatre task. */
export class CmdBuildingStarTaskRewardReqMsg extends message({
  refId: optional(1, int32),
}) {}

/** Response with the reward of a theatre task. */
export class CmdBuildingStarTaskRewardRspMsg extends message({
  task: optional(1, () => CmdBuildingStarTaskInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Claims the reward for the player's rank in a ranking of the finished theatre season. */
export class CmdBuildingStarRankRewardReqMsg extends message({
  rankType: optional(1, int32),
}) {}

/** Response with the reward for the player's rank in a ranking of the finished theatre season. */
export class CmdBuildingStarRankRewardRspMsg extends message({
  rankInfo: optional(1, () => CmdBuildingStarPlayerRankInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Raises the player's popularity level in the theatre. */
export class CmdBuildingStarLevelUpReqMsg extends message({}) {}

/** Response with the player's new popularity level in the theatre. */
export class CmdBuildingStarLevelUpRspMsg extends message({
  popularityLevel: optional(1, int32),
}) {}

/** Claims the reward of a popularity level in the theatre. */
export class CmdBuildingStarLevelRewardReqMsg extends message({
  levelRewardRefId: optional(1, int32),
}) {}

/** Response with the reward of a popularity level in the theatre. */
export class CmdBuildingStarLevelRewardRspMsg extends message({
  levelRewardRefIds: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Sets the outfit that the theatre's stage shows after the player has won a ranking. */
export class CmdBuildingStarChangeRankTopImageReqMsg extends message({
  rankType: required(1, int32, 1),
  clothingRefId: repeated(2, int32),
}) {}

/** Response with the outfit that the theatre's stage shows for the player as winner of a ranking. */
export class CmdBuildingStarChangeRankTopImageRspMsg extends message({
  rankType: optional(1, int32),
  clothingRefId: repeated(2, int32),
}) {}

/** Requests the winners of past theatre seasons. */
export class CmdBuildingStarRankTopHistoryReqMsg extends message({
  /** Number of the season, counted from 1; -1 for all. */
  season: optional(1, int32),
}) {}

/** Response with the winners of past theatre seasons. */
export class CmdBuildingStarRankTopHistoryRspMsg extends message({
  seasonInfos: repeated(1, () => CmdBuildingStarSeasonTopInfo),
}) {}

/** Claims the reward for the number of plays that the player has finished this season. */
export class CmdBuildingStarSeasonTaskRewardReqMsg extends message({}) {}

/** Response with the reward for the number of theatre plays that the player has finished this season. */
export class CmdBuildingStarSeasonTaskRewardRspMsg extends message({
  seasonTaskState: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** The theatre offers the player a role after an audition. */
export class CmdBuildingStarAuditionResultBC extends message({
  auditionId: optional(1, int32),
  difficultyRefId: optional(2, int32),
}) {}

/** The player has made progress in a theatre task. */
export class CmdBuildingStarTaskChangeBC extends message({
  task: optional(1, () => CmdBuildingStarTaskInfo),
}) {}

/** The player has finished a play, which counts towards the season's task. */
export class CmdBuildingStarSeasonTaskChangeBC extends message({
  seasonTaskProgress: optional(1, int32),
  seasonTaskState: optional(2, int32),
}) {}

/** A friend invites the player to rest together in the theatre. */
export class CmdBuildingStarRestInviteBC extends message({
  playerId: optional(1, int32),
}) {}

/** A friend has accepted the player's invitation to rest together. */
export class CmdBuildingStarRestInviteResultBC extends message({
  coopPlayer: optional(1, () => CmdOtherPlayerInfo),
  playerId: optional(2, int32),
}) {}

/** The player has finished the last act of a play and receives the pay. */
export class CmdBuildingStarCastEndBC extends message({
  difficultyRefId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
  totalScore: optional(3, int64),
}) {}

/** Requests this week's theatre season, and the player's line-up and rank in the auditions. */
export class CmdBuildingStarNewInfoReqMsg extends message({}) {}

/** Response with this week's theatre season, and the player's line-up and rank in the auditions. */
export class CmdBuildingStarNewInfoRspMsg extends message({
  globalInfo: optional(1, () => CmdBuildingStarNewGlobalInfo),
  playerInfo: optional(2, () => CmdBuildingStarNewPlayerInfo),
  canRankReward: optional(3, bool),
  /** Rank from 1; -1 for none. */
  curRank: optional(4, int32),
}) {}

/** A new week of auditions has begun in the theatre. */
export class CmdBuildingStarNewInfoBC extends message({
  globalInfo: optional(1, () => CmdBuildingStarNewGlobalInfo),
  playerInfo: optional(2, () => CmdBuildingStarNewPlayerInfo),
}) {}

/** The player's line-up for the weekly auditions: an outfit, and partners with score bonuses. */
export class CmdBuildingStarNewPlayerInfo extends message({
  clothingRefIds: repeated(1, int32),
  partners: repeated(2, int32),
  /** Whether the player has claimed this week's rank reward. Ignored in requests. */
  rankReward: optional(3, bool),
  clothingScore: optional(4, int64),
}) {}

/** Saves the outfit and the partners for the weekly auditions. */
export class CmdBuildingStarNewLineUpSaveReqMsg extends message({
  playerInfo: optional(1, () => CmdBuildingStarNewPlayerInfo),
}) {}

/** Response with the saved outfit and partners for the theatre's weekly auditions. */
export class CmdBuildingStarNewLineUpSaveRspMsg extends message({
  playerInfo: optional(1, () => CmdBuildingStarNewPlayerInfo),
}) {}

/** Requests the ranking of the weekly auditions by heat (points from matches). */
export class CmdBuildingStarNewHeatRankInfoReqMsg extends message({
  season: optional(1, int32),
}) {}

/** Response with the ranking of the theatre's weekly auditions by heat (points from matches). */
export class CmdBuildingStarNewHeatRankInfoRspMsg extends message({
  season: optional(1, int32),
  players: repeated(2, () => CmdBuildingStarNewRankPlayer),
  myInfos: optional(3, () => CmdBuildingStarNewRankPlayer),
}) {}

/** Player in the ranking of the weekly auditions. */
export class CmdBuildingStarNewRankPlayer extends message({
  rank: optional(1, int32),
  playerId: optional(2, int32),
  playerName: optional(3, string),
  serverId: optional(4, int32),
  score: optional(5, int64),
  /** Role that the player wins with this rank: 1 (lead) to 4 (smallest); 0 for none. */
  difficulty: optional(6, int32),
  playerPersonality: repeated(7, () => CmdPlayerPersonality),
  vipLevel: optional(8, int32),
  popularityLevel: optional(9, int32),
}) {}

/** Another player has overtaken this player in the ranking of the weekly auditions. */
export class CmdBuildingStarNewHeatRankDownBC extends message({}) {}

/** Claims the reward for the player's rank in this week's auditions. */
export class CmdBuildingStarNewGainRankRewardReqMsg extends message({}) {}

/** Response with the reward for the player's rank in this week's theatre auditions. */
export class CmdBuildingStarNewGainRankRewardRspMsg extends message({
  playerInfo: optional(1, () => CmdBuildingStarNewPlayerInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Plays an audition match against an opponent with a similar rank. */
export class CmdBuildingStarNewPKMatchReqMsg extends message({}) {}

/** Result of an audition match: both line-ups, the heat gained (ranking points), and a reward. */
export class CmdBuildingStarNewPkMatchRspMsg extends message({
  self: optional(1, () => CmdBuildingStarNewPKPlayer),
  enemy: optional(2, () => CmdBuildingStarNewPKPlayer),
  result: optional(3, enumOf<typeof CmdBuildingStarNewPKResult>()),
  originHeat: optional(4, int32),
  changeHeat: optional(5, int32),
  /** New rank minus old rank: negative if the player has moved up. */
  rankChange: optional(6, int32),
  reward: repeated(7, () => CmdItemVO),
}) {}

/** Participant of an audition match, with the outfit and the scores. */
export class CmdBuildingStarNewPKPlayer extends message({
  playerName: optional(1, string),
  serverId: optional(2, int32),
  playerPersonality: repeated(3, () => CmdPlayerPersonality),
  vipLevel: optional(4, int32),
  rank: optional(5, int32),
  totalScore: optional(6, int64),
  clothingScore: optional(7, int64),
  /** Total score bonus of the partners, in hundredths of a percent. */
  partnerPercent: optional(8, int32),
  clothingRefId: repeated(9, int32),
}) {}

/** Requests the reports of the player's audition matches this week. */
export class CmdBuildingStarNewBattleReportReqMsg extends message({}) {}

/** Response with the reports of the player's theatre audition matches this week. */
export class CmdBuildingStarNewBattleReportRspMsg extends message({
  reports: repeated(1, () => CmdBuildingStarNewReport),
}) {}

/** Requests the opponent's line-up in a past audition match. */
export class CmdBuildingStarNewViewReportTargetReqMsg extends message({
  uniqueId: optional(1, int64),
}) {}

/** Response with the opponent's line-up in a past audition match of the theatre. */
export class CmdBuildingStarNewViewReportTargetRspMsg extends message({
  target: optional(1, () => CmdBuildingStarNewTarget),
}) {}

/** Requests the line-up of a player in the ranking of the weekly auditions. */
export class CmdBuildingStarNewViewRankPlayerReqMsg extends message({
  playerId: optional(1, int32),
}) {}

/** Response with the line-up of a player in the ranking of the theatre's weekly auditions. */
export class CmdBuildingStarNewViewRankPlayerRspMsg extends message({
  target: optional(1, () => CmdBuildingStarNewTarget),
}) {}

/** Requests the player's progress in this week's play. */
export class CmdBuildingStarNewPlayInfoReqMsg extends message({}) {}

/** Response with the player's progress in this week's theatre play. */
export class CmdBuildingStarNewPlayInfoRspMsg extends message({
  play: optional(1, () => CmdBuildingStarNewPlayVO),
}) {}

/** Starts an act of this week's play. */
export class CmdBuildingStarNewPlayStartReqMsg extends message({
  stageId: optional(1, int32),
}) {}

/** Response with the progress in this week's theatre play after the player has started an act. */
export class CmdBuildingStarNewPlayStartRspMsg extends message({
  play: optional(1, () => CmdBuildingStarNewPlayVO),
}) {}

/** Finishes the story of the current act in this week's play. */
export class CmdBuildingStarNewPlayProcessReqMsg extends message({
  /** Number of the answer chosen in the story, from 1; 0 if there was no choice. */
  chooseId: optional(1, int32),
}) {}

/** Response with the progress in this week's theatre play after the story of the current act. */
export class CmdBuildingStarNewPlayProcessRspMsg extends message({
  play: optional(1, () => CmdBuildingStarNewPlayVO),
}) {}

/** Competes with an outfit in the contest that ends the current act of this week's play. */
export class CmdBuildingStarNewPlayBattleReqMsg extends message({
  clothingRefId: repeated(1, int32),
}) {}

/** Response with the jury's verdict, and the player's new progress in the play. */
export class CmdBuildingStarNewPlayBattleRspMsg extends message({
  play: optional(1, () => CmdBuildingStarNewPlayVO),
  clothesStageRefId: optional(2, int32),
  info: optional(3, () => CmdClothingStageBattleInfo),
}) {}

/** Claims a reward for the player's total score in this week's play. */
export class CmdBuildingStarNewPlayScoreRewardReqMsg extends message({
  rewardId: optional(1, int32),
}) {}

/** Response with a reward for the player's total score in this week's theatre play. */
export class CmdBuildingStarNewPlayScoreRewardRspMsg extends message({
  play: optional(1, () => CmdBuildingStarNewPlayVO),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Requests the plays of past weeks, and the winners of their auditions. */
export class CmdBuildingStarNewRankTopHistoryReqMsg extends message({
  /** Number of the week, counted from 1; 0 for all. */
  season: optional(1, int32),
}) {}

/** Response with the theatre plays of past weeks, and the winners of their auditions. */
export class CmdBuildingStarNewRankTopHistoryRspMsg extends message({
  infos: repeated(1, () => CmdBuildingStarNewTopHistory),
}) {}

/** Unused. */
export class CmdBuildingStarNewMatchPlayerInfoReqMsg extends message({
  playerId: required(1, int32),
  matchScore: required(2, int64),
  winRate: required(3, double),
  excludeId: required(4, int32),
}) {}

/** Number and times of a theatre season: the current one, or the next one between two seasons. */
export class CmdBuildingStarGlobalInfo extends message({
  openTime: optional(1, int64),
  /** End of auditions and plays. Players can claim rank rewards until `closeTime`. */
  endTime: optional(2, int64),
  closeTime: optional(3, int64),
  season: optional(4, int32),
  startTime: optional(5, int64),
}) {}

/** The player's rank in a ranking of the last finished theatre season. */
export class CmdBuildingStarPlayerRankInfo extends message({
  rankType: optional(1, int32),
  /** Rank from 1; 0 for none. */
  rank: optional(2, int32),
  /** Whether the reward is already claimed, or can't be claimed any more. */
  getRankReward: optional(3, bool),
}) {}

/** Finished act of a play, with the player's score and stars. */
export class CmdBuildingStarStageInfo extends message({
  stageId: optional(1, int32),
  score: optional(2, int64),
  star: optional(3, int32),
}) {}

/** Theatre role that was offered to the player, with the player's progress in the play. */
export class CmdBuildingStarCastVO extends message({
  auditionId: optional(1, int32),
  difficultyRefId: optional(2, int32),
  isSign: optional(3, bool),
  isGiveUp: optional(4, bool),
  stages: repeated(5, () => CmdBuildingStarStageInfo),
  /** Id of the act that the player has started; 0 between acts. */
  curStage: optional(6, int32),
  /** Whether the story of the current act is finished and only its contest is left. */
  passPlot: optional(7, bool),
}) {}

/** The player's result in the audition for one role. */
export class CmdBuildingStarAuditionPlayInfo extends message({
  difficultyRefId: optional(1, int32),
  isAttend: optional(2, bool),
  /** Rank from 1; 0 if the player hasn't auditioned or the score was too low. */
  myRank: optional(3, int32),
}) {}

/** Score of the player's last attempt in an audition. */
export class CmdBuildingStarAuditionRecord extends message({
  score: optional(1, int64),
}) {}

/** The player's results in an audition, for each role of the play. */
export class CmdBuildingStarAuditionInfo extends message({
  playInfo: repeated(1, () => CmdBuildingStarAuditionPlayInfo),
  lastRecord: optional(2, () => CmdBuildingStarAuditionRecord),
}) {}

/** Theatre task with the player's progress. */
export class CmdBuildingStarTaskInfo extends message({
  refId: optional(1, int32),
  progress: optional(2, int64),
  state: optional(3, enumOf<typeof TaskState>()),
}) {}

/** Winner of a ranking in a theatre season, with the outfit that the stage shows. */
export class CmdBuildingStarTopImage extends message({
  rankType: optional(1, int32),
  clothingRefId: repeated(2, int32),
  playerName: optional(3, string),
  playerPersonality: repeated(4, () => CmdPlayerPersonality),
}) {}

/** Past theatre season with its winners. */
export class CmdBuildingStarSeasonTopInfo extends message({
  season: optional(1, int32),
  images: repeated(2, () => CmdBuildingStarTopImage),
  openTime: optional(3, int64),
  closeTime: optional(4, int64),
}) {}

/** This week's theatre season: the play, and the servers whose players compete. */
export class CmdBuildingStarNewGlobalInfo extends message({
  season: optional(1, int32),
  /** Id of this week's script in `buildingStarNewStyleRef`. */
  refId: optional(2, int32),
  serverIds: repeated(3, int32),
  /** 0 = closed; any other value = open. */
  status: optional(4, int32),
}) {}

/** The player's progress in this week's play. */
export class CmdBuildingStarNewPlayVO extends message({
  /** Id of the act that the player has started; 0 between acts. */
  curStage: optional(1, int32),
  passPlot: optional(2, bool),
  /** Role that the player has won: 1 (lead) to 4 (smallest); 0 for none. */
  difficulty: optional(3, int32),
  stages: repeated(4, () => CmdBuildingStarStageInfo),
  rewardIds: repeated(5, int32),
  buffIds: repeated(6, int32),
  end: optional(7, bool),
}) {}

/** Partner in a player's line-up for the weekly auditions. */
export class CmdBuildingStarNewPartnerInfo extends message({
  refId: optional(1, int32),
  star: optional(2, int32),
}) {}

/** Report of a past audition match, from the player's point of view. */
export class CmdBuildingStarNewReport extends message({
  uniqueId: optional(1, int64),
  pkResult: optional(2, enumOf<typeof CmdBuildingStarNewPKResult>()),
  enemy: optional(3, () => CmdBuildingStarNewPKPlayer),
  originHeat: optional(4, int32),
  changeHeat: optional(5, int32),
  difficulty: optional(6, int32),
  time: optional(7, int64),
}) {}

/** Line-up of another player in the weekly auditions, with the scores. */
export class CmdBuildingStarNewTarget extends message({
  playerName: optional(1, string),
  serverId: optional(2, int32),
  clothingRefIds: repeated(3, int32),
  partners: repeated(4, () => CmdBuildingStarNewPartnerInfo),
  clothingScore: optional(5, int64),
  totalScore: optional(6, int64),
}) {}

/** Winner of a past week's auditions, with the outfit that the stage shows. */
export class CmdBuildingStarNewTopPlayer extends message({
  playerName: optional(1, string),
  serverId: optional(2, int32),
  clothingRefId: repeated(3, int32),
}) {}

/** Play of a past week, with the winner of the auditions. */
export class CmdBuildingStarNewTopHistory extends message({
  playName: optional(1, string),
  openTime: optional(2, int64),
  closeTime: optional(3, int64),
  top: optional(4, () => CmdBuildingStarNewTopPlayer),
}) {}

/** Requests the player's results in a theatre audition. */
export class CmdBuildingStarAuditionInfoReqMsg extends message({
  auditionId: optional(1, int32),
}) {}

/** Response with the player's results in a theatre audition, for each role of the play. */
export class CmdBuildingStarAuditionInfoRspMsg extends message({
  auditionInfo: optional(1, () => CmdBuildingStarAuditionInfo),
}) {}

/** Requests the theatre roles that were offered to the player this season. */
export class CmdBuildingStarCastInfoReqMsg extends message({}) {}

/** Response with the theatre roles that were offered to the player this season. */
export class CmdBuildingStarCastInfoRspMsg extends message({
  castInfos: repeated(1, () => CmdBuildingStarCastVO),
  nowSignAuditionId: optional(2, int32),
}) {}

/** Starts the next act of the play for which the player has a contract. */
export class CmdBuildingStarCastStartReqMsg extends message({
  auditionId: optional(1, int32),
  stageId: optional(2, int32),
}) {}

/** Response with the progress in a theatre play after the player has started the next act. */
export class CmdBuildingStarCastStartRspMsg extends message({
  castInfo: optional(1, () => CmdBuildingStarCastVO),
}) {}

/** Requests the player's progress in the theatre tasks. */
export class CmdBuildingStarTaskInfoReqMsg extends message({}) {}

/** Response with the player's progress in the theatre tasks. */
export class CmdBuildingStarTaskInfoRspMsg extends message({
  tasks: repeated(1, () => CmdBuildingStarTaskInfo),
}) {}

/** Requests today's companion for rest breaks in the theatre, and the invitations. */
export class CmdBuildingStarRestInfoReqMsg extends message({}) {}

/** Response with the companion, sent and received invitations, and friends to invite. */
export class CmdBuildingStarRestInfoRspMsg extends message({
  coopPlayer: optional(1, () => CmdOtherPlayerInfo),
  invites: repeated(2, int32),
  receives: repeated(3, int32),
  selectList: repeated(4, () => CmdOtherPlayerInfo),
}) {}

/** Takes a rest break, which improves the player's mood, enthusiasm or fatigue for plays. */
export class CmdBuildingStarRestReqMsg extends message({
  refId: optional(1, int32),
}) {}

/** Response with the effect of a rest break on the player's mood, enthusiasm or fatigue for theatre plays. */
export class CmdBuildingStarRestRspMsg extends message({
  refId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Buys stamina, which rest breaks in the theatre cost. */
export class CmdBuildingStarBuyVitReqMsg extends message({}) {}

/** Response with the number of stamina purchases in this season. */
export class CmdBuildingStarBuyVitRspMsg extends message({
  buyVitTimes: optional(1, int32),
}) {}

/** Invites a friend to rest together in the theatre. */
export class CmdBuildingStarRestInviteReqMsg extends message({
  playerId: optional(1, int32),
}) {}

/** Response after the player has invited a friend to rest together in the theatre. */
export class CmdBuildingStarRestInviteRspMsg extends message({
  playerId: optional(1, int32),
}) {}

/** Withdraws an invitation to rest together. */
export class CmdBuildingStarRestInviteRevokeReqMsg extends message({
  playerId: optional(1, int32),
}) {}

/** Response after the player has withdrawn an invitation to rest together in the theatre. */
export class CmdBuildingStarRestInviteRevokeRspMsg extends message({
  playerId: optional(1, int32),
}) {}

/** Accepts a friend's invitation to rest together. */
export class CmdBuildingStarRestDealWithInviteReqMsg extends message({
  playerId: optional(1, int32),
}) {}

/** Response with the friend whose invitation to rest together in the theatre the player has accepted. */
export class CmdBuildingStarRestDealWithInviteRspMsg extends message({
  coopPlayer: optional(1, () => CmdOtherPlayerInfo),
}) {}

/** A theatre season has begun or ended. */
export class CmdBuildingStarGlobalInfoChangeBC extends message({
  globalInfo: optional(1, () => CmdBuildingStarGlobalInfo),
}) {}

/** A theatre season has ended. Contains the winners of its rankings. */
export class CmdBuildingStarRankEndBC extends message({
  images: repeated(1, () => CmdBuildingStarTopImage),
}) {}

/** Unused. */
export class CmdBuildingStarNewMatchPlayerInfoRspMsg extends message({}) {}
