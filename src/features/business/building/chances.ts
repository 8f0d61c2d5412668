import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { levelOf } from '#features/business/industry/IndustryRules';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eBUILDING_WORKER_NUM } from '#framework/enums/buildings';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { BuildingProxy } from './BuildingProxy';
import { WorkerPriceRefMgr } from './BuildingRefs';
import { hiringCost } from './BuildingRules';
import type { IndustryInfoVO } from './IndustryInfoVO';
import { IndustryProxy } from './IndustryProxy';
import { type BuildingFurnitureRef, type BuildingFurnitureSlotRef, IndustryRefMgr } from './IndustryRefs';

// What the player could do for her shops at this moment.

/** Of furniture. */
export const KINDS = [1, 2, 3] as const;
const { DIAMONDS, DOLLAR } = eCURRENCY_INITIAL_TYPE;

/** The next level of a shop can be paid. */
export function checkBuildExtensionRP({ isOpen, buildBaseInfoVO }: IndustryInfoVO): boolean {
  const cost = buildBaseInfoVO.industryLevelRef?.cost;
  return isOpen && !!cost && ItemUtils.isCostEnough(cost);
}

/** Ten more workers, or the last few, can be paid. */
export function checkBuildPeopleEnough({ isOpen, industryRefId, workerNum }: IndustryInfoVO): boolean {
  const prices = WorkerPriceRefMgr.it.pricesOf(industryRefId);
  const discount = GuildProxy.re.getHiringDiscount(industryRefId);
  const price = hiringCost(prices, workerNum, eBUILDING_WORKER_NUM.tween, discount);
  const hasRoom = workerNum < (GlobalData.player.playerLevelRef?.maxWorkerNum ?? 0);
  return isOpen && hasRoom && price > 0 && ItemUtils.getResItemNum(DOLLAR) >= price;
}

/** Somebody could take a free place, or would do better than who sits there. */
export function checkBuildAppointment({ isOpen, industryRefId, talentInfo }: IndustryInfoVO): boolean {
  if (!isOpen) return false;
  TalentProxy.re.isBuilding();
  const hasFree = TalentProxy.re.talentInfoVOs.some(({ buildingRefId }) => buildingRefId <= 0);
  return talentInfo.some(({ refId, unlock }) =>
    refId > 0 ? FightUtil.getHigherProfitTalent(industryRefId, refId) : unlock && hasFree,
  );
}

/** Some furniture of a shop can be bought. */
export const checkBuildDecorateBuild = ({ isOpen, industryRefId }: IndustryInfoVO): boolean =>
  isOpen && IndustryRefMgr.it.getSlotRefs(industryRefId).some(({ refId }) => checkBuildDecorateSlot(refId));

/** A shop has grown enough for a place. */
export const isSlotOpen = ({ buildingRefId, condition }: BuildingFurnitureSlotRef): boolean =>
  levelOf(condition) <= (BuildingProxy.re.getIndustryInfoVO(buildingRefId)?.buildBaseInfoVO.level ?? 0);

export function checkBuildDecorateSlot(slot: number): boolean {
  const row = IndustryRefMgr.it.getSlotRef(slot);
  return row !== null && isSlotOpen(row) && KINDS.some((kind) => checkBuildDecorateSlotType(slot, kind));
}

/** Nobody is called to spend diamonds. */
export const checkBuildDecorateSlotType = (slot: number, kind: number): boolean =>
  IndustryRefMgr.it
    .getFurnitureRefs(slot, kind)
    .some((piece) => ItemUtils.design2itemList(piece.cost)[0]?.itemRefId !== DIAMONDS && canBuyFurniture(piece));

/** A piece that is not hers yet, and could be. */
export function canBuyFurniture({ refId, playerLevel, preRefId, cost }: BuildingFurnitureRef): boolean {
  const { re } = IndustryProxy;
  const [first] = ItemUtils.design2itemList(cost);
  return (
    !re.isFurnitureUnlock(refId) &&
    GlobalData.player.level >= playerLevel &&
    (preRefId === 0 || re.isFurnitureUnlock(preRefId)) &&
    first !== undefined &&
    ItemUtils.isCostEnough([first])
  );
}
