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

/**
 * Whether a theatre dialog can open without interrupting the player: in the main city or in a view of the theatre,
 * without open dialogs.
 */
function canShowTheatreDialog(): boolean {
  const top = ViewMgr.it.getTop();
  const isInTheatre = top?.fnId === eOpenRefId.BuildingStar && !top.isDialog();
  return ViewMgr.it.isOnStreet || (ViewMgr.it.isFree && isInTheatre);
}
/** Calls `show` once the player is free in the main city or theatre. Replaces a waiting call of the same `name`. */
export const showWhenIdle = (show: () => void, name: string): void => whenIdle(canShowTheatreDialog, show, name);

/** Opens the dialog with the role that the player was offered, as soon as the player isn't busy. */
export const showRoleOffer = (): void =>
  showWhenIdle(() => {
    const { re } = BuildingStarProxy;
    const offer = re.takeOffer();
    // The season may have ended while the dialog was waiting.
    if (offer && re.buildingStarMainVO.isPlaying)
      DialogViewManager.ins().push('BuildingStarPearOrchardAuditionSucDialog', offer);
  }, 'role offer');

/** Opens the dialog with the result of a finished play, as soon as the player isn't busy. */
export const showPlayResult = (): void =>
  showWhenIdle(() => {
    const end = BuildingStarProxy.re.takeCastEnd();
    if (end) DialogViewManager.ins().push('BuildingStarPearOrchardDramaEndDialog', end);
  }, 'curtain call');

/** Opens a dialog at the end of a season: congratulations for a winner, or the list of winners for others. */
export async function showSeasonEnd(): Promise<void> {
  const { re } = BuildingStarProxy;
  // Load the player's ranks, which decide between the two dialogs, and the list of winners.
  await Promise.all([re.sendBuildingStarInfo(), re.sendBuildingStarRankTopHistoryReq()]);
  const won = SEASON_RANK_TYPES.find(
    (board) => re.buildingStarMainVO.getCmdBuildingStarCastRankInfo(board)?.rank === 1,
  );
  const show = (): void => {
    if (won) DialogViewManager.ins().push('BuildingStarTheatreStageGoToDialog', won);
    else DialogViewManager.ins().push('BuildingStarTheatrePumpDialog');
  };
  whenIdle(canShowTheatreDialog, show, 'season end');
}

const isSeasonOn = (): boolean => DynamicActivityProxy.re.activityIsOpen(CmdEnumActivityType.buildingStar);

/** Shows the theatre's popup after login during a season, unless the player has hidden it for today. */
export function showTroupePopup(): void {
  const isWanted = OpenMgr.checkOpenId(eOpenRefId.BuildingStar) && isSeasonOn();
  if (isWanted && !popupHiddenToday(Language.m123).get()) ViewMgr.it.push('BuildingStarLoginPumpDialog');
}

/** Opens the backstage area of the theatre, or shows a tip if the season is over. */
export function openBackstage(): void {
  const season = BuildingStarProxy.re.buildingStarMainVO;
  if (!season.isPlaying) {
    gameHooks.showTips(season.isRewardTime() || Language.p4);
    return;
  }
  // Load the player's ranks: navigation targets skip the view that normally loads them.
  BuildingStarProxy.re.askPlaces();
  ViewMgr.it.push('BuildingStarPearOrchardView');
}
