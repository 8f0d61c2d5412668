/*
 * Keeps the furniture, its slots and the friends' flowers in one state, and works out from them
 * what they add to a shop's income. The state is filled by `setInfo` and `setFlowerInfo`, then
 * kept up to date by broadcasts and by the answers to its own requests. Bonuses are computed anew
 * on each call, and flowers are checked against the server's time there, so a faded one stops
 * counting without being removed. A timer entry for each blooming flower announces its end.
 */
import { proxyOf } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { hear, request } from '#framework/net/request';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import type { CmdBuildingFlowerVO, CmdBuildingFurnitureVO, CmdFlowerGiftVO } from '#protocol/net';
import { FightUtil } from '../fight/FightUtil';
import { decorationValue } from './BuildingRules';
import { IndustryRefMgr } from './IndustryRefs';

interface Inside {
  /** When each piece was unlocked. */
  readonly furniture: Map<number, number>;
  /** The piece in each slot. */
  readonly slots: Map<number, number>;
  /** One flower from each friend to each shop, the latest. */
  flowers: readonly Body<CmdFlowerGiftVO>[];
}

/** What stands inside the player's shops: furniture, and flowers from friends. */
export class IndustryProxy extends StateProxy<Inside> {
  static override readonly NAME: string = 'IndustryProxy';

  static get re(): IndustryProxy {
    return proxyOf(this);
  }

  /**
   * New maps on each call, so that one state never shares its contents with the next.
   */
  protected fresh(): Inside {
    return { furniture: new Map(), slots: new Map(), flowers: [] };
  }

  override onRegister(): void {
    hear(CmdCode.BuildingFurnitureUnlockBc, this, ({ refId }) => this.unlock(refId));
    hear(CmdCode.BuildingFurnitureSlotUnlockBc, this, ({ refId, furnitureRefId }) =>
      this.state.slots.set(refId, furnitureRefId),
    );
    // A broadcast without a record is ignored.
    hear(CmdCode.BuildingFlowerSendBc, this, ({ record }) => record && this.receive(record));
  }

  // Furniture

  setInfo(info: Body<CmdBuildingFurnitureVO> | null | undefined): void {
    // Adds to what is there: pieces that `info` doesn't name stay, and an empty `info` changes
    // nothing.
    for (const { refId, activeTime } of info?.furnitures ?? [])
      this.state.furniture.set(refId!, longToNumber(activeTime));
    for (const { furnitureSlotId, furnitureRefId } of info?.slotInfo ?? []) {
      this.state.slots.set(furnitureSlotId!, furnitureRefId ?? 0);
    }
  }

  isFurnitureUnlock(id: number): boolean {
    // A time of 0 means locked, just like a piece that isn't in the map.
    return (this.state.furniture.get(id) ?? 0) > 0;
  }

  /** 0 for none. */
  getSlotFurnitureId(slot: number): number {
    return this.state.slots.get(slot) ?? 0;
  }

  /** Money a minute. Every piece counts, whether or not it stands in its slot. */
  getDecorationValue(building: number): number {
    const refs = IndustryRefMgr.it;
    const owned = [...this.state.furniture.keys()].filter((id) => this.isFurnitureUnlock(id));
    // An id without a row in the table yields an empty list, which `flatMap` drops.
    const pieces = owned.flatMap((id) => refs.getFurnitureRef(id) ?? []);
    return decorationValue(pieces, (slot) => refs.getSlotRef(slot)?.buildingRefId, building);
  }

  private unlock(id: number): void {
    // The moment of hearing of it, by the server's clock. `isFurnitureUnlock` only asks that it is
    // above 0.
    this.state.furniture.set(id, TimerUtils.serverTime);
  }

  sendBuildingFurnitureUnlock = (id: number) =>
    request(CmdCode.BuildingFurnitureUnlock, { refId: id }, ({ refId }) =>
      FightUtil.changeProfit(() => this.unlock(refId)),
    );

  sendBuildingFurnitureSet = (slotRefId: number, furnitureRefId: number) =>
    request(CmdCode.BuildingFurnitureSet, { slotRefId, furnitureRefId }, (answer) =>
      this.state.slots.set(answer.slotRefId, answer.furnitureRefId),
    );

  // Flowers

  setFlowerInfo(info: Body<CmdBuildingFlowerVO> | null | undefined): void {
    // Unlike `setInfo` this replaces the whole list, so no info leaves no flowers.
    this.state.flowers = (info?.effectInfo ?? []).flatMap(({ effectRecord }) => effectRecord ?? []);
    for (const flower of this.state.flowers) remindOfEnd(flower);
  }

  /** In ten-thousandths: the best flowers that still bloom, as many as the shop has room for. */
  getIndustryEffect(building: number): number {
    // The number after the underscore is the effect, and a flower without a row gives 0. With room
    // for 2, effects of 100, 300 and 200 sort to 300, 200, 100 and add up to 500. The sort has to
    // come before the cut, or the first flowers would count instead of the best.
    return this.state.flowers
      .filter((flower) => flower.buildingId === building && endOf(flower) > TimerUtils.serverTime)
      .map(({ flowerRefId }) => Number(IndustryRefMgr.it.getFlowerRef(flowerRefId!)?.addEffect.split('_')[1] ?? 0))
      .sort((a, b) => b - a)
      .slice(0, IndustryRefMgr.it.flowerLimit(building))
      .reduce((sum, effect) => sum + effect, 0);
  }

  private receive(flower: CmdFlowerGiftVO): void {
    // A second flower from the same friend to the same shop takes the place of the first, so they
    // don't add up.
    const isSame = (other: Body<CmdFlowerGiftVO>): boolean =>
      other.playerId === flower.playerId && other.buildingId === flower.buildingId;
    this.state.flowers = [...this.state.flowers.filter((other) => !isSame(other)), flower];
    remindOfEnd(flower);
    gameHooks.showTips(StringUtil.format(Language.w67, flower.playerName));
    // Comes after the list is replaced, so that whoever computes the income again finds the new
    // flower.
    EventCenter.event(NotifyName.FIGHT_ATTR_CHANGE);
  }
}

/**
 * In milliseconds, while `duration` is in seconds: 3600 adds 3,600,000. Without a row the flower
 * ends the moment it was sent.
 */
const endOf = ({ sendTime, flowerRefId }: Body<CmdFlowerGiftVO>): number =>
  longToNumber(sendTime) + 1000 * (IndustryRefMgr.it.getFlowerRef(flowerRefId!)?.duration ?? 0);

function remindOfEnd(flower: Body<CmdFlowerGiftVO>): void {
  const end = endOf(flower);
  // Flowers that are already over get no timer, as their end is no news.
  if (end > TimerUtils.serverTime) {
    ExpireTimerProxy.re.add(end, { name: NotifyName.IndustryFlowerEnd, body: flower });
  }
}
