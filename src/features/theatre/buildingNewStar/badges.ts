/*
 * Decides which red dots of the theatre are lit. The controller names the messages, notifications
 * and items that concern it, and lights() returns pairs of badge path and state, worked out from
 * the proxy with helpers for the rank reward and the play. No state is kept here between calls, so
 * the badges are only as current as the proxy's data.
 */
import { badges } from '#data/redpoint/badges';
import { BuildingStarUtil } from '#features/theatre/buildingStar/BuildingStarUtil';
import { isPopularityBadgeLit } from '#features/theatre/buildingStar/badges';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { LineUpPart } from './BuildingNewStarMainVO';
import { BuildingStarNewProxy } from './BuildingStarNewProxy';
import { findRankReward } from './NewStarRules';

const { AUDITION_NUM, ZI_MING } = eCURRENCY_INITIAL_TYPE;
const {
  BuildingStarNew_Audition_Battle: SCHEME,
  BuildingStarNew_Audition_Battle_Clothing: CLOTHING,
  BuildingStarNew_Audition_Battle_Talent: PARTNERS,
  BuildingStarNew_Audition_PK: MATCH,
  BuildingStarNew_Coffee_Table: COFFEE,
  BuildingStarNew_Drama: DRAMA,
  BuildingStarNew_Drama_Show: SHOW,
  BuildingStarNew_Rank: RANK,
  BuildingStarNew_Table: TABLE,
} = RPPath;

function isRankRewardDue(): boolean {
  const { getBuildingNewStarMainVO: week, getMyRank } = BuildingStarNewProxy.re;
  // Either condition is enough: the flag from the week's data, or a reward row for the player's
  // rank. A player without a ranking entry is looked up as rank 0.
  const isPaid = week.canRankReward || findRankReward(getMyRank()?.rank ?? 0) !== undefined;
  // Once the reward has been received, or outside the play's time, the badge is off whatever the
  // rank.
  return BuildingStarUtil.isPlayTime() && !week.rankReward && isPaid;
}

/** States of two badges: a reward for the total score can be claimed; an act with a contest can be played. */
function playBadges(): readonly [reward: boolean, stage: boolean] {
  const play = BuildingStarNewProxy.re.getBuildingStarNewPlayVO;
  if (!play || !BuildingStarUtil.isPlayTime()) return [false, false];
  // This can be a reward not yet reached or, when all are claimed, the last one again, so both its
  // claim and its score are tested below.
  const reward = play.getPlayStageRewardRefByScore();
  // After the last act this still returns that act, so the getStage test below is needed to turn
  // the badge off.
  const next = play.getLatestRef();
  return [
    !!reward && !play.isAlready(reward.refId) && reward.score <= play.getTotalScore(),
    !!next && next.clothingStageRefId > 0 && !play.getStage(next.stageId),
  ];
}

/** Badges (red dots) of the theatre: for the week's auditions, the week's play, and popularity rewards. */
export const buildingNewStarCtrl = badges({
  fnId: eOpenRefId.BuildingStar,
  on: [
    CmdCode.BuildingStarNewInfo,
    CmdCode.BuildingStarNewInfoBc,
    CmdCode.BuildingStarNewLineUpSave,
    CmdCode.BuildingStarNewHeatRankInfo,
    CmdCode.BuildingStarNewGainRankReward,
    CmdCode.BuildingStarNewPlayInfo,
    CmdCode.BuildingStarNewPlayStart,
    CmdCode.BuildingStarNewPlayProcess,
    CmdCode.BuildingStarNewPlayBattle,
    CmdCode.BuildingStarNewPlayScoreReward,
    CmdCode.BuildingStarInfo,
    CmdCode.BuildingStarLevelUp,
    CmdCode.BuildingStarLevelReward,
    CmdCode.BuildingStarSeasonTaskReward,
    CmdCode.BuildingStarSeasonTaskChangeBc,
    CmdCode.FuncOpenBc,
    DynamicActivityNames.ACTIVITY_ADD_UPDATE,
    DynamicActivityNames.ACTIVITY_REMOVE,
    NotifyName.BUILDING_NEW_STAR_AUDITION_PRESERVE,
  ],
  items: [AUDITION_NUM, ZI_MING],
  lights() {
    const { getBuildingNewStarMainVO: week } = BuildingStarNewProxy.re;
    const isOpen = week.getDramaOpen();
    const isCoffee = isPopularityBadgeLit();
    const [reward, stage] = playBadges();
    // Reads buildingNewStarCtrl only when called, because the constant has no value yet while the
    // object for badges() is being built.
    const path = (...steps: string[]): string => buildingNewStarCtrl.path(...steps);
    // The popularity state lights two badges: the one below DRAMA also needs the drama to be open,
    // the separate one doesn't.
    return [
      [path(DRAMA, SCHEME, CLOTHING), week.getRedAuditionAll(LineUpPart.clothing)],
      [path(DRAMA, SCHEME, PARTNERS), week.getRedAuditionAll(LineUpPart.partners)],
      [path(DRAMA, MATCH), week.getRedAuditionPKAll()],
      [path(DRAMA, RANK, 'imgAwardRank'), isOpen && isRankRewardDue()],
      [path(DRAMA, SHOW, 'btnStageReward'), isOpen && reward],
      [path(DRAMA, SHOW, 'btnStartShow'), isOpen && stage],
      [path(DRAMA, TABLE), isOpen && isCoffee],
      [path(COFFEE), isCoffee],
    ];
  },
});
