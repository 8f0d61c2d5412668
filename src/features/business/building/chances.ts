import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { parseUnlockLevel } from '#features/business/industry/IndustryRules';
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

// This file contains the conditions of the shop badges: whether the player can buy or improve something now.

/** Values of `type` in the furniture table, from simple to collectible furniture. */
export const FURNITURE_KINDS = [1, 2, 3] as const;
const { DIAMONDS, DOLLAR } = eCURRENCY_INITIAL_TYPE;

/** Whether to show the badge for levelling up: the player can afford the shop's next level. */
export function checkBuildExtensionRP({ isOpen, buildBaseInfoVO }: IndustryInfoVO): boolean {
  const cost = buildBaseInfoVO.industryLevelRef?.cost;
  return isOpen && !!cost && ItemUtils.isCostEnough(cost);
}

/** Whether to show the badge for hiring: the shop has room, and the player can afford the next ten workers. */
export function checkBuildPeopleEnough({ isOpen, industryRefId, workerNum }: IndustryInfoVO): boolean {
  const prices = WorkerPriceRefMgr.it.pricesOf(industryRefId);
  const discount = GuildProxy.re.getHiringDiscount(industryRefId);
  const price = hiringCost(prices, workerNum, eBUILDING_WORKER_NUM.tween, discount);
  const hasRoom = workerNum < (GlobalData.player.playerLevelRef?.maxWorkerNum ?? 0);
  return isOpen && hasRoom && price > 0 && ItemUtils.getResItemNum(DOLLAR) >= price;
}

/** Whether to show the badge for partners: an idle partner could fill an empty position or raise the shop's income. */
export function checkBuildAppointment({ isOpen, industryRefId, talentInfo }: IndustryInfoVO): boolean {
  if (!isOpen) return false;
  TalentProxy.re.isBuilding();
  const hasFree = TalentProxy.re.talentInfoVOs.some(({ buildingRefId }) => buildingRefId <= 0);
  return talentInfo.some(({ refId, unlock }) =>
    refId > 0 ? FightUtil.getHigherProfitTalent(industryRefId, refId) : unlock && hasFree,
  );
}

/** Whether to show the badge for furniture: the player can buy a piece for the shop without spending diamonds. */
export const checkBuildDecorateBuild = ({ isOpen, industryRefId }: IndustryInfoVO): boolean =>
  isOpen && IndustryRefMgr.it.getSlotRefs(industryRefId).some(({ refId }) => checkBuildDecorateSlot(refId));

/** Whether the shop's level is high enough for a furniture slot. */
export const isFurnitureSlotOpen = ({ buildingRefId, condition }: BuildingFurnitureSlotRef): boolean =>
  parseUnlockLevel(condition) <= (BuildingProxy.re.getIndustryInfoVO(buildingRefId)?.buildBaseInfoVO.level ?? 0);

/** Whether the slot is unlocked, and the player can buy furniture for it without spending diamonds. */
export function checkBuildDecorateSlot(slot: number): boolean {
  const row = IndustryRefMgr.it.getSlotRef(slot);
  return (
    row !== null && isFurnitureSlotOpen(row) && FURNITURE_KINDS.some((kind) => checkBuildDecorateSlotType(slot, kind))
  );
}

/** Whether the player can buy furniture of this kind for a slot without spending diamonds. */
export const checkBuildDecorateSlotType = (slot: number, kind: number): boolean =>
  IndustryRefMgr.it
    .getFurnitureRefs(slot, kind)
    .some((piece) => ItemUtils.design2itemList(piece.cost)[0]?.itemRefId !== DIAMONDS && canBuyFurniture(piece));

/** Whether the player doesn't own this furniture yet, meets its conditions and can pay for it. */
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
