import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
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

/** What stands inside the player's shops: furniture, and flowers from friends. */
export class IndustryProxy extends BaseProxy {
  static override readonly NAME: string = 'IndustryProxy';

  static get re(): IndustryProxy {
    return proxyOf(this);
  }

  /** When each piece was unlocked. */
  private readonly furniture = new Map<number, number>();
  /** The piece in each slot. */
  private readonly slots = new Map<number, number>();
  /** One flower from each friend to each shop, the latest. */
  private flowers: readonly Body<CmdFlowerGiftVO>[] = [];

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.BuildingFurnitureUnlockBc, this, ({ refId }) => {
      this.unlock(refId);
      AppFacade.it.sendNotification(CmdCode.BuildingFurnitureUnlockBc);
    });
    SocketMgr.it.on(CmdCode.BuildingFurnitureSlotUnlockBc, this, ({ refId, furnitureRefId }) => {
      this.slots.set(refId, furnitureRefId);
      AppFacade.it.sendNotification(CmdCode.BuildingFurnitureSlotUnlockBc);
    });
    SocketMgr.it.on(CmdCode.BuildingFlowerSendBc, this, ({ record }) => {
      if (record) this.receive(record);
    });
  }

  override clear(): void {
    this.furniture.clear();
    this.slots.clear();
    this.flowers = [];
  }

  // Furniture

  setInfo(info: Body<CmdBuildingFurnitureVO> | null | undefined): void {
    for (const { refId, activeTime } of info?.furnitures ?? []) this.furniture.set(refId!, longToNumber(activeTime));
    for (const { furnitureSlotId, furnitureRefId } of info?.slotInfo ?? []) {
      this.slots.set(furnitureSlotId!, furnitureRefId ?? 0);
    }
  }

  isFurnitureUnlock(id: number): boolean {
    return (this.furniture.get(id) ?? 0) > 0;
  }

  /** 0 for none. */
  getSlotFurnitureId(slot: number): number {
    return this.slots.get(slot) ?? 0;
  }

  /** Money a minute. Every piece counts, whether or not it stands in its slot. */
  getDecorationValue(building: number): number {
    const refs = IndustryRefMgr.it;
    const owned = [...this.furniture.keys()].filter((id) => this.isFurnitureUnlock(id));
    const pieces = owned.flatMap((id) => refs.getFurnitureRef(id) ?? []);
    return decorationValue(pieces, (slot) => refs.getSlotRef(slot)?.buildingRefId, building);
  }

  private unlock(id: number): void {
    this.furniture.set(id, TimerUtils.serverTime);
  }

  async sendBuildingFurnitureUnlock(id: number): Promise<void> {
    const { refId } = await SocketMgr.it.send(CmdCode.BuildingFurnitureUnlock, { refId: id });
    FightUtil.changeProfit(() => {
      this.unlock(refId);
      AppFacade.it.sendNotification(CmdCode.BuildingFurnitureUnlock);
    });
  }

  async sendBuildingFurnitureSet(slotRefId: number, furnitureRefId: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.BuildingFurnitureSet, { slotRefId, furnitureRefId });
    this.slots.set(answer.slotRefId, answer.furnitureRefId);
    AppFacade.it.sendNotification(CmdCode.BuildingFurnitureSet);
  }

  // Flowers

  setFlowerInfo(info: Body<CmdBuildingFlowerVO> | null | undefined): void {
    this.flowers = (info?.effectInfo ?? []).flatMap(({ effectRecord }) => effectRecord ?? []);
    for (const flower of this.flowers) remindOfEnd(flower);
  }

  /** In ten-thousandths: the best flowers that still bloom, as many as the shop has room for. */
  getIndustryEffect(building: number): number {
    return this.flowers
      .filter((flower) => flower.buildingId === building && endOf(flower) > TimerUtils.serverTime)
      .map(({ flowerRefId }) => Number(IndustryRefMgr.it.getFlowerRef(flowerRefId!)?.addEffect.split('_')[1] ?? 0))
      .sort((a, b) => b - a)
      .slice(0, IndustryRefMgr.it.flowerLimit(building))
      .reduce((sum, effect) => sum + effect, 0);
  }

  private receive(flower: CmdFlowerGiftVO): void {
    const isSame = (other: Body<CmdFlowerGiftVO>): boolean =>
      other.playerId === flower.playerId && other.buildingId === flower.buildingId;
    this.flowers = [...this.flowers.filter((other) => !isSame(other)), flower];
    remindOfEnd(flower);
    gameHooks.showTips(StringUtil.format(Language.w67, flower.playerName));
    AppFacade.it.sendNotification(CmdCode.BuildingFlowerSendBc);
    EventCenter.event(NotifyName.FIGHT_ATTR_CHANGE);
  }
}

const endOf = ({ sendTime, flowerRefId }: Body<CmdFlowerGiftVO>): number =>
  longToNumber(sendTime) + 1000 * (IndustryRefMgr.it.getFlowerRef(flowerRefId!)?.duration ?? 0);

function remindOfEnd(flower: Body<CmdFlowerGiftVO>): void {
  const end = endOf(flower);
  if (end > TimerUtils.serverTime) {
    ExpireTimerProxy.re.add(end, { name: NotifyName.IndustryFlowerEnd, body: flower });
  }
}
