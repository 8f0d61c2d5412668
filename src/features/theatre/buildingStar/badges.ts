import { ItemUtils } from '#data/item/ItemUtils';
import { CommonProxy } from '#data/player/CommonProxy';
import { badges } from '#data/redpoint/badges';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { BuildingStarMainName as Door, BuildingStarTheatreMain as Place } from '#framework/enums/troupe';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { NotifyName } from '#framework/facade/NotifyName';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, TaskState } from '#protocol/net';
import { BuildingStarProxy, SEASON_RANK_TYPES } from './BuildingStarProxy';
import {
  BuildingStarLevelRefMgr,
  BuildingStarPlayDifficultyRefMgr,
  BuildingStarPlayStageRefMgr,
  BuildingStarTaskRefMgr,
} from './BuildingStarRefs';
import { ZI_MING } from './BuildingStarRules';
import { BuildingStarUtil } from './BuildingStarUtil';

const { BUILDING_STAR_COFFEE_TABLE: COFFEE, BUILDING_STAR_SCRIPT_GAGS_SHOW: GAGS } = RPPath;
const { BUILDING_STAR_TANGQUAN_FRIEND: FRIEND, BUILDING_STAR_TILI_MAX: STAMINA } = RPPath;
const { BuildingStar2: THEATRE } = Door;
const { BuildingStar2: TROUPE, BuildingStar6: SHOW, BuildingStar7: TASKS } = Place;
/**
 * Key in the player's saved data. The value 1 shows a badge at the entrance to the acts. Our local server never sets
 * this value.
 */
const STAGE_CALL_KEY = 'TheatreBuildingStar6';

/** Path of each theatre badge (`steps`, relative to the theatre's main badge), and whether the badge is shown. */
type BadgeStates = readonly (readonly [steps: readonly (string | number)[], isLit: boolean])[];

/** Whether the player can raise the popularity level, or claim the reward of a level or of the season's task. */
export function isPopularityBadgeLit(): boolean {
  const { popularityLevel, seasonTaskState } = BuildingStarProxy.re.buildingStarMainVO;
  const next = BuildingStarLevelRefMgr.it.getBuildingStarLevelRefDictRefById(popularityLevel + 1);
  const canRise = next !== null && ItemUtils.getResItemNum(ZI_MING) >= next.needCount;
  return canRise || seasonTaskState === TaskState.Achieved || BuildingStarUtil.isRewardCoffee();
}

function popularityBadges(isOpen: boolean, isPlaying: boolean): BadgeStates {
  const isDue = isPopularityBadgeLit();
  const isSigned = BuildingStarProxy.re.buildingStarAuditionVO.nowSignAuditionId > 0;
  return [
    [[COFFEE], isDue],
    [[THEATRE, COFFEE], isDue && isOpen],
    [[THEATRE, TROUPE, COFFEE], isDue && isOpen],
    [[THEATRE, TROUPE, TASKS, COFFEE], isDue && isPlaying],
    [[THEATRE, TROUPE, TASKS, GAGS, COFFEE], isDue && isPlaying],
    [[THEATRE, TROUPE, SHOW, COFFEE], isDue && isPlaying && isSigned],
  ];
}

/** Whether the play for which the player has a contract has unfinished acts. */
function hasActs(): boolean {
  const { cast } = BuildingStarProxy.re;
  const role = cast && BuildingStarPlayDifficultyRefMgr.it.getBuildingStarPlayDifficultyRef(cast.difficultyRefId);
  if (!role) return false;
  const acts = BuildingStarPlayStageRefMgr.it.getbuildingStarPlayStageTypeRefs(role.type, role.difficulty);
  return acts.length > cast.stages.length;
}

function theatreBadges(isOpen: boolean, isPlaying: boolean): BadgeStates {
  const { buildingStarMainVO: season, buildingStarTaskVO: tasks } = BuildingStarProxy.re;
  const isCalled = CommonProxy.re.getJson<number>(STAGE_CALL_KEY, 0) === 1;
  return [
    [[THEATRE, TROUPE, SHOW], isPlaying && (isCalled || hasActs())],
    ...BuildingStarTaskRefMgr.it.getBuildingStarTaskRefs().map(({ playId, refId }): BadgeStates[number] => {
      const isReady = tasks.getCmdBuildingStarTask(refId)?.state === TaskState.Achieved;
      return [[THEATRE, TROUPE, TASKS, playId, refId], isPlaying && isReady];
    }),
    ...SEASON_RANK_TYPES.map((board, i): BadgeStates[number] => {
      const isPaid = season.getCmdBuildingStarCastRankInfo(board)?.getRankReward ?? true;
      const isDue = isOpen && season.isRewarding && !isPaid && season.isRankReward(board);
      return [[THEATRE, RPPath.BUILDING_STAR_ACTIVITY_RANK, i], isDue];
    }),
  ];
}

function restBadges(isPlaying: boolean): BadgeStates {
  const { buildingStarTangquanVO: rest, updateTiliTime } = BuildingStarProxy.re;
  const isInvited = isPlaying && rest.receivesFriends().length > 0 && !rest.selectFriend();
  return [
    [[THEATRE, STAMINA], isPlaying && !TimerUtils.isToday(updateTiliTime)],
    ...[Place.BuildingStar1, Place.BuildingStar3, Place.BuildingStar4].map((place): BadgeStates[number] => [
      [THEATRE, place, FRIEND],
      isInvited,
    ]),
  ];
}

/** Controller for the badges (red dots) of the theatre troupe. */
export const buildingStarCtrl = badges({
  fnId: eOpenRefId.BuildingStar,
  on: [
    CmdCode.BuildingStarInfo,
    CmdCode.BuildingStarGlobalInfoChangeBc,
    NotifyName.BUILDING_STAR_TIME_END_UPDATE,
    CmdCode.BuildingStarLevelUp,
    CmdCode.BuildingStarLevelReward,
    CmdCode.BuildingStarSeasonTaskReward,
    CmdCode.BuildingStarSeasonTaskChangeBc,
    CmdCode.BuildingStarTaskChangeBc,
    CmdCode.BuildingStarTaskReward,
    CmdCode.BuildingStarTaskInfo,
    CmdCode.BuildingStarRankReward,
    CmdCode.BuildingStarCastInfo,
    CmdCode.BuildingStarCastSign,
    CmdCode.BuildingStarCastGiveUp,
    CmdCode.BuildingStarCastBattle,
    CmdCode.BuildingStarRestInfo,
    CmdCode.BuildingStarRestInviteBc,
    CmdCode.BuildingStarRestInviteResultBc,
    CmdCode.BuildingStarRestDealWithInvite,
    CmdCode.PlayerSaveTempData,
    CmdCode.PlayerAppendInfoSave,
    CmdCode.HourRefreshBc,
    DynamicActivityNames.ACTIVITY_ADD_UPDATE,
    DynamicActivityNames.ACTIVITY_REMOVE,
  ],
  items: [ZI_MING],
  lights: () => {
    const isOpen = DynamicActivityProxy.re.activityIsOpen(CmdEnumActivityType.buildingStar);
    const isPlaying = isOpen && BuildingStarProxy.re.buildingStarMainVO.isPlaying;
    const all = [...popularityBadges(isOpen, isPlaying), ...theatreBadges(isOpen, isPlaying), ...restBadges(isPlaying)];
    return all.map(([steps, isLit]) => [buildingStarCtrl.path(...steps), isLit] as const);
  },
});
