import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { GetWayMgr, type NavigationActions } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { TaskState } from '#protocol/net';
import { TaskProxy } from './TaskProxy';

const SHOPS = [1, 2, 3, 4, 5, 6, 7, 8];
const FIRST_SHOP = 10_101;

/** Wraps a navigation target: before it opens, all other views close and the main city shows the street tab. */
const onStreet = (go: () => void) => (): void => {
  EventCenter.event(NotifyName.MAIN_CITY_CHANGE_TAB, MainCityTab.mainShop);
  go();
};

/**
 * Opens a view where the player can spend money: a shop to build or extend, or the general store if all shops are at
 * the highest level.
 */
function openSpending(): void {
  const canGrow = BuildingProxy.re.industryInfoVOs.some(
    ({ isOpen, buildBaseInfoVO }) => !isOpen || !!buildBaseInfoVO.industryLevelRef?.cost,
  );
  if (canGrow) onStreet(() => BuildingProxy.re.openBuildingExtension())();
  else GetWayMgr.it.pushMediatorOfIdWithoutArgs(eOpenRefId.shop);
}

const toShop = (id: number) =>
  onStreet(() => AppFacade.it.sendNotification(NotifyName.BUILDING_SHOW_BUILDING_DETAIL, id));

/** Navigation targets that the buttons of tasks open, by feature id. */
export const taskWays: NavigationActions = {
  [eOpenRefId.achieve]: 'TaskView',
  ...Object.fromEntries(SHOPS.map((id, index) => [FIRST_SHOP + index, toShop(id)])),
  10110: onStreet(() => BuildingProxy.re.openBuildingRecruit()),
  10111: () => ViewMgr.it.push('BagView'),
  10112: () => ViewMgr.it.push('MakeMoneyTargetDialog'),
  10113: onStreet(() => BuildingProxy.re.openBuildingExtension()),
  10114: onStreet(() => BuildingProxy.re.openBuildingSend()),
  10115: openSpending,
};

/** Opens the main task dialog if the player can claim the reward. */
export function offerMainTaskReward(): void {
  if (TaskProxy.re.getFirstMainTask()?.state === TaskState.Achieved) ViewMgr.it.push('MainTaskDialogView');
}
