import { ItemProxy } from '#data/item/ItemProxy';
import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { EFnId } from '#framework/enums/EFnId';
import { gameHooks } from '#framework/hooks';
import { CmdCode } from '#protocol/codes';
import { CmdItemType } from '#protocol/net';
import { LuckyCatProxy } from './LuckyCatProxy';
import { LuckyCatRefMgr } from './LuckyCatRefMgr';

/** Whether the player has the food to level up the cat. Always false while the platform must hide purchases. */
export function canFeedCat(building: number): boolean {
  const cat = LuckyCatProxy.re.getLuckyCatVO(building);
  if (!cat?.catLevel || cat.isMax() || gameHooks.hideRecharge()) return false;
  const [food, level] = [cat.getBuildingCatRef()?.levelItemId, cat.getCatLevelRef()];
  return !!food && !!level && ItemProxy.re.getCount(food) >= level.costCount;
}

/** Badges of cats that can level up. Each is a child of its shop's badge. */
export const luckyCatBadges = badges({
  fnId: EFnId.mainShop,
  below: () => RPPathMgr.fnId(EFnId.mainShop),
  on: [CmdCode.BuildingInfoList, CmdCode.BuildingCatLevelUp, CmdCode.BuildingCatActiveBc],
  itemTypes: [CmdItemType.bell],
  lights: {
    '': () =>
      Object.fromEntries(
        LuckyCatRefMgr.it.getBuildingCatRefs().map(({ buildingRefId: id }) => [`${id}.LuckyCat`, canFeedCat(id)]),
      ),
  },
});
