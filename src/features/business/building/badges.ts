import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { EFnId } from '#framework/enums/EFnId';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { BuildingProxy } from './BuildingProxy';
import {
  checkBuildAppointment,
  checkBuildDecorateBuild,
  checkBuildExtensionRP,
  checkBuildPeopleEnough,
} from './chances';
import type { IndustryInfoVO } from './IndustryInfoVO';

/** Badge for owner events (random events for the player as shop owner). Visible while such an event is waiting. */
export const leafEventCtrl = badges({
  fnId: eOpenRefId.boxEvent,
  below: () => RPPathMgr.fnId(EFnId.industry),
  on: [CmdCode.BuildingRandomEventInfo, CmdCode.BuildingRandomEventComplete, CmdCode.BuildingRandomEventOneKey],
  lights: { [EFnId.LEAF_EVENTS]: () => BuildingProxy.re.getEventLength() > 0 },
});

const { DOLLAR, OLD_CITY_ITEM2 } = eCURRENCY_INITIAL_TYPE;
const { BuildingInfoList, BuildingFurnitureUnlockBc, TalentList, TalentActiveBc } = CmdCode;

/** Settings for the badges of all shops: each badge is a child of the street's badge. */
const shop = { fnId: EFnId.mainShop, below: () => RPPathMgr.fnId(EFnId.mainShop) };

/** Creates a badge for each shop and condition. Its key is "shopId.conditionName", such as "1.Extend". */
const each = (checks: Readonly<Record<string, (shop: IndustryInfoVO) => boolean>>) => ({
  '': () =>
    Object.fromEntries(
      BuildingProxy.re.industryInfoVOs.flatMap((one) =>
        Object.entries(checks).map(([name, isLit]) => [`${one.industryRefId}.${name}`, isLit(one)]),
      ),
    ),
});

/** Badges of shops that can be levelled up or hire workers. */
export const shopGrowthBadges = badges({
  ...shop,
  on: [BuildingInfoList, NotifyName.FIGHT_ATTR_CHANGE, CmdCode.PlayerBc],
  items: [DOLLAR, OLD_CITY_ITEM2],
  skin: eRpSkinType.upType,
  lights: each({ Extend: checkBuildExtensionRP, Extension: checkBuildPeopleEnough }),
});

/** Badges of shops for which the player can buy furniture. */
export const shopFurnitureBadges = badges({
  ...shop,
  on: [BuildingInfoList, BuildingFurnitureUnlockBc, NotifyName.FIGHT_ATTR_CHANGE, CmdCode.PlayerBc],
  items: [DOLLAR],
  lights: each({ Decorate: checkBuildDecorateBuild }),
});

/** Badges of shops with an empty partner position, or a better partner available. */
export const shopPartnersBadges = badges({
  ...shop,
  on: [BuildingInfoList, TalentList, TalentActiveBc, NotifyName.FIGHT_ATTR_CHANGE],
  itemTypes: [eITEM_TYPE.talent],
  lights: each({ Settle: checkBuildAppointment }),
});
