import { clock } from '#engine/Clock';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { handleBroadcast, request } from '#framework/net/request';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdBuildingFlowerVO, CmdBuildingFurnitureVO, CmdFlowerGiftVO } from '#protocol/net';
import { sumFurnitureIncome } from './BuildingRules';
import { FlowerInfoVO } from './FlowerInfoVO';
import { flowerWiltTime, giverNames } from './FlowerRules';
import { IndustryRefMgr } from './IndustryRefs';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Flowers that the player has just received. */
    [NotifyName.IndustryFlowersCome]: readonly CmdFlowerGiftVO[];
  }
}

/**
 * Milliseconds during which received flowers are collected into one message. After a jump of the server time, many
 * flowers arrive at once.
 */
const FLOWER_BATCH_MS = 300;

interface Inside {
  /** Ids of all furniture that the player owns, placed or not. */
  readonly furniture: Set<number>;
  /** Id of the placed furniture, by slot. */
  readonly slots: Map<number, number>;
  readonly flowers: FlowerInfoVO;
  /** Ids of the players whose flowers the player hasn't seen in the flower list yet. */
  newGivers: number[];
  /** Received flowers that haven't been announced yet. */
  arrived: CmdFlowerGiftVO[];
}

/** Furniture and flowers in the player's shops. `BuildingProxy` contains the shops themselves. */
export class IndustryProxy extends StateProxy<Inside> {
  static override readonly NAME: string = 'IndustryProxy';
  declare static readonly re: IndustryProxy;

  protected fresh(): Inside {
    return { furniture: new Set(), slots: new Map(), flowers: new FlowerInfoVO(), newGivers: [], arrived: [] };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.BuildingFurnitureUnlockBc, this, ({ refId }) => this.unlock(refId));
    handleBroadcast(CmdCode.BuildingFurnitureSlotUnlockBc, this, ({ refId, furnitureRefId }) =>
      this.state.slots.set(refId, furnitureRefId),
    );
    handleBroadcast(CmdCode.BuildingFlowerSendBc, this, ({ record }) => record && this.receive(record));
  }

  setInfo(info: MessageBody<CmdBuildingFurnitureVO> | null | undefined): void {
    for (const { refId, activeTime } of info?.furnitures ?? []) if (longToNumber(activeTime) > 0) this.unlock(refId!);
    for (const { furnitureSlotId, furnitureRefId } of info?.slotInfo ?? []) {
      this.state.slots.set(furnitureSlotId!, furnitureRefId ?? 0);
    }
  }

  isFurnitureUnlock(id: number): boolean {
    return this.state.furniture.has(id);
  }

  /** Furniture id, or 0 if the slot is empty. */
  getSlotFurnitureId(slot: number): number {
    return this.state.slots.get(slot) ?? 0;
  }

  /** Money per minute from the furniture. Every owned piece counts, placed or not. */
  getDecorationValue(building: number): number {
    const refs = IndustryRefMgr.it;
    const pieces = [...this.state.furniture].flatMap((id) => refs.getFurnitureRef(id) ?? []);
    return sumFurnitureIncome(pieces, (slot) => refs.getSlotRef(slot)?.buildingRefId, building);
  }

  private unlock(id: number): void {
    this.state.furniture.add(id);
  }

  sendBuildingFurnitureUnlock = (id: number) =>
    request(CmdCode.BuildingFurnitureUnlock, { refId: id }, ({ refId }) =>
      FightUtil.changeProfit(() => this.unlock(refId)),
    );

  sendBuildingFurnitureSet = (slotRefId: number, furnitureRefId: number) =>
    request(CmdCode.BuildingFurnitureSet, { slotRefId, furnitureRefId }, (answer) =>
      this.state.slots.set(answer.slotRefId, answer.furnitureRefId),
    );

  setFlowerInfo(info: CmdBuildingFlowerVO | null): void {
    if (info) this.state.flowers.setData(info);
    for (const { effectRecord } of this.state.flowers.getEffectInfo().all) effectRecord.forEach(remindOfEnd);
  }

  getFlowerInfoVO = (): FlowerInfoVO => this.state.flowers;
  /** Income bonus from flowers, in ten-thousandths. */
  getIndustryEffect = (building: number): number => this.state.flowers.getIndustryEffect(building);
  getCanGiveflowerIndustry: FlowerInfoVO['getCanGiveflowerIndustry'] = (effects, industry) =>
    this.state.flowers.getCanGiveflowerIndustry(effects, industry);

  getNewGivePlayerId = (): readonly number[] => this.state.newGivers;
  removeNewGivePlayerId(): void {
    this.state.newGivers = [];
  }

  override dealOClock(): void {
    this.state.flowers.zeroClear();
  }

  sendBuildingFlowerSend = (playerId: number, buildingId: number, flowerId: number, count = 1) =>
    request(CmdCode.BuildingFlowerSend, { playerId, buildingId, flowerId, count }, ({ record }) => {
      if (record) this.state.flowers.flowerSend(record, playerId);
    });

  private receive(flower: CmdFlowerGiftVO): void {
    this.state.newGivers.push(flower.playerId);
    this.state.flowers.flowerGet(flower);
    remindOfEnd(flower);
    this.state.arrived.push(flower);
    clock.once(FLOWER_BATCH_MS, this, this.tellArrived);
    EventCenter.event(NotifyName.FIGHT_ATTR_CHANGE);
  }

  private tellArrived(): void {
    const { arrived } = this.state;
    if (arrived.length === 0) return;
    this.state.arrived = [];
    gameHooks.showTips(StringUtil.format(Language.w67, giverNames(arrived)));
    AppFacade.it.tell(NotifyName.IndustryFlowersCome, arrived);
  }
}

/**
 * Schedules the notification `IndustryFlowerEnd` for the time when the flower wilts. Flowers that wilt in the same
 * second share one notification.
 */
function remindOfEnd(flower: CmdFlowerGiftVO): void {
  const end = flowerWiltTime(flower, (kind) => IndustryRefMgr.it.getFlowerRef(kind));
  if (end > TimerUtils.serverTime) {
    ExpireTimerProxy.re.add(end, { name: NotifyName.IndustryFlowerEnd, body: flower });
  }
}
