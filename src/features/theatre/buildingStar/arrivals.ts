import { activityPumpSelect } from '#features/activities/activity/activityPumpSelect';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { whenIdle } from '#framework/view/whenIdle';
import { CmdEnumActivityType } from '#protocol/net';
import { BuildingStarProxy, SEASON_BOARDS } from './BuildingStarProxy';

/** What comes to her from the theatre, wherever she is. */

/** On the street or in the theatre, with nothing in her hands. */
function isAtEase(): boolean {
  const top = ViewMgr.it.getTop();
  const isInTheatre = top?.fnId === eOpenRefId.BuildingStar && !top.isDialog();
  return ViewMgr.it.isOnStreet || (ViewMgr.it.isFree && isInTheatre);
}
/** For news of the theatre: it disturbs neither a play nor a contest. */
export const whenAtEase = (show: () => void, name: string): void => whenIdle(isAtEase, show, name);

/** A role that she is offered. */
export const showOffer = (): void =>
  whenAtEase(() => {
    const { re } = BuildingStarProxy;
    const offer = re.takeOffer();
    // She may have been busy until the season was over.
    if (offer && re.buildingStarMainVO.isPlaying)
      DialogViewManager.ins().push('BuildingStarPearOrchardAuditionSucDialog', offer);
  }, 'role offer');

export const showCurtainCall = (): void =>
  whenAtEase(() => {
    const end = BuildingStarProxy.re.takeCastEnd();
    if (end) DialogViewManager.ins().push('BuildingStarPearOrchardDramaEndDialog', end);
  }, 'curtain call');

/** Who won the season goes to see herself on the stage, everybody else hears who did. */
export async function showSeasonEnd(): Promise<void> {
  const { re } = BuildingStarProxy;
  // The stage shows those who have just won, too.
  await Promise.all([re.sendBuildingStarInfo(), re.sendBuildingStarRankTopHistoryReq()]);
  const won = SEASON_BOARDS.find((board) => re.buildingStarMainVO.getCmdBuildingStarCastRankInfo(board)?.rank === 1);
  const show = (): void => {
    if (won) DialogViewManager.ins().push('BuildingStarTheatreStageGoToDialog', won);
    else DialogViewManager.ins().push('BuildingStarTheatrePumpDialog');
  };
  whenIdle(isAtEase, show, 'season end');
}

const isSeasonOn = (): boolean => DynamicActivityProxy.re.activityIsOpen(CmdEnumActivityType.buildingStar);

/** After a login, unless she has ticked that off for today. */
export function greet(): void {
  const isWanted = OpenMgr.checkOpenId(eOpenRefId.BuildingStar) && isSeasonOn();
  if (isWanted && !activityPumpSelect(Language.m123).get()) ViewMgr.it.push('BuildingStarLoginPumpDialog');
}

/** Behind the stage, as long as anything is played there. */
export function enterHall(): void {
  const season = BuildingStarProxy.re.buildingStarMainVO;
  if (!season.isPlaying) {
    gameHooks.showTips(season.isRewardTime() || Language.p4);
    return;
  }
  // Who comes through the theatre has asked there.
  BuildingStarProxy.re.askPlaces();
  ViewMgr.it.push('BuildingStarPearOrchardView');
}
