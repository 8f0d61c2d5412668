import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { popupHiddenToday } from '#features/activities/activity/popupHiddenToday';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { whenIdle } from '#framework/view/whenIdle';
import { CmdEnumActivityType } from '#protocol/net';
import { BuildingStarProxy, SEASON_RANK_TYPES } from './BuildingStarProxy';

/** Whether the player is in the main city or in a view of the theatre, without open dialogs. */
function isAtEase(): boolean {
  const top = ViewMgr.it.getTop();
  const isInTheatre = top?.fnId === eOpenRefId.BuildingStar && !top.isDialog();
  return ViewMgr.it.isOnStreet || (ViewMgr.it.isFree && isInTheatre);
}
/** Shows news of the theatre when they don't interrupt a play or contest. Replaces waiting news of the same name. */
export const showWhenIdle = (show: () => void, name: string): void => whenIdle(isAtEase, show, name);

/** Shows the role that the player was offered. */
export const showRoleOffer = (): void =>
  showWhenIdle(() => {
    const { re } = BuildingStarProxy;
    const offer = re.takeOffer();
    // The season may have ended while the offer was waiting.
    if (offer && re.buildingStarMainVO.isPlaying)
      DialogViewManager.ins().push('BuildingStarPearOrchardAuditionSucDialog', offer);
  }, 'role offer');

export const showCurtainCall = (): void =>
  showWhenIdle(() => {
    const end = BuildingStarProxy.re.takeCastEnd();
    if (end) DialogViewManager.ins().push('BuildingStarPearOrchardDramaEndDialog', end);
  }, 'curtain call');

/** Invites a winner of the season to the stage. Shows the winners to all other players. */
export async function showSeasonEnd(): Promise<void> {
  const { re } = BuildingStarProxy;
  // Load the new winners first: the stage shows them, too.
  await Promise.all([re.sendBuildingStarInfo(), re.sendBuildingStarRankTopHistoryReq()]);
  const won = SEASON_RANK_TYPES.find(
    (board) => re.buildingStarMainVO.getCmdBuildingStarCastRankInfo(board)?.rank === 1,
  );
  const show = (): void => {
    if (won) DialogViewManager.ins().push('BuildingStarTheatreStageGoToDialog', won);
    else DialogViewManager.ins().push('BuildingStarTheatrePumpDialog');
  };
  whenIdle(isAtEase, show, 'season end');
}

const isSeasonOn = (): boolean => DynamicActivityProxy.re.activityIsOpen(CmdEnumActivityType.buildingStar);

/** Login popup of the season, unless the player hid it for today. */
export function showTroupePopup(): void {
  const isWanted = OpenMgr.checkOpenId(eOpenRefId.BuildingStar) && isSeasonOn();
  if (isWanted && !popupHiddenToday(Language.m123).get()) ViewMgr.it.push('BuildingStarLoginPumpDialog');
}

/** Opens the troupe's backstage hall, or shows a tip if no season is running. */
export function enterHall(): void {
  const season = BuildingStarProxy.re.buildingStarMainVO;
  if (!season.isPlaying) {
    gameHooks.showTips(season.isRewardTime() || Language.p4);
    return;
  }
  // Navigation targets skip the theatre's main view, which would request the ranks.
  BuildingStarProxy.re.askPlaces();
  ViewMgr.it.push('BuildingStarPearOrchardView');
}
