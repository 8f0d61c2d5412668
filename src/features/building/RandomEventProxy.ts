import { dataHooks } from '#data/hooks';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import type { CmdBuildingRandomEventVO } from '#protocol/net';
import { BuildingRandomEventInfoVO } from './BuildingRandomEventInfoVO';
import { leafEventCtrl } from './badges';
import { type LeafEvent, leafEventOf } from './LeafEvent';

/** What happens at the shops, and the matters that wait for their owner one after the other. */
export abstract class RandomEventProxy extends BaseProxy {
  private readonly atShops = new Map<number, BuildingRandomEventInfoVO[]>();
  private current: LeafEvent | null = null;
  private waiting = 0;
  private oneKey = false;

  override onRegister(): void {
    EventCenter.ED.on(String(CmdCode.PlayerBc), this, this.checkNextFixedTime);
  }

  override clear(): void {
    this.atShops.clear();
    this.current = null;
    this.waiting = 0;
    this.oneKey = false;
  }

  // At the shops

  getBuildingRandomEventInfoVOs(building: number): readonly BuildingRandomEventInfoVO[] {
    return this.atShops.get(building) ?? [];
  }

  getBuildingRandomEventInfoVO(building: number, event: number): BuildingRandomEventInfoVO | undefined {
    return this.getBuildingRandomEventInfoVOs(building).find(({ eventRefId }) => eventRefId === event);
  }

  removeBuildingRandomEventInfoVO(building: number, event: number): void {
    const gone = this.getBuildingRandomEventInfoVO(building, event);
    if (!gone) return;
    this.forget(gone);
    this.atShops.set(
      building,
      this.getBuildingRandomEventInfoVOs(building).filter((one) => one !== gone),
    );
  }

  removeAllBuildingRandomEventInfoVO(): void {
    for (const event of [...this.atShops.values()].flat()) this.forget(event);
    this.atShops.clear();
  }

  private keep(entry: Body<CmdBuildingRandomEventVO>): void {
    const event = new BuildingRandomEventInfoVO().setBuildingRandomEventInfoVO(entry);
    const { buildingRefId, eventRefId, expiredTime } = event;
    this.atShops.set(buildingRefId, [...this.getBuildingRandomEventInfoVOs(buildingRefId), event]);
    if (expiredTime === -1) return;
    const body = [buildingRefId, eventRefId];
    ExpireTimerProxy.re.add(expiredTime, { name: NotifyName.REMOVE_RANDOM_EVENT, body, type: typeOf(event) });
  }

  private forget(event: BuildingRandomEventInfoVO): void {
    ExpireTimerProxy.re.removeByNotifierName(event.expiredTime, NotifyName.REMOVE_RANDOM_EVENT, typeOf(event));
    ViewMgr.it.popByName('ShopPromoteDialog');
  }

  // Waiting for the owner

  getEvent(): LeafEvent | null {
    return this.current;
  }
  getEventLength(): number {
    return this.waiting;
  }
  getOneKey(): boolean {
    return this.oneKey;
  }

  setEventCount(count: number): void {
    this.waiting = count;
    leafEventCtrl.checkLeafEvent(count > 0);
  }

  createEvent(entry?: Body<CmdBuildingRandomEventVO> | null): LeafEvent | null {
    this.current = entry?.eventRefId ? leafEventOf(entry) : null;
    return this.current;
  }

  // When the server has new ones

  randomTime(time: number): void {
    if (time) ExpireTimerProxy.re.add(time, { name: NotifyName.REFRESH_RANDOM_LIST_EVENT });
  }

  checkNextFixedTime(): void {
    const time = longToNumber(GlobalData.player.nextFixedTime);
    if (time) ExpireTimerProxy.re.add(time, { name: NotifyName.RefreshNextFixedTime });
  }

  // Requests

  async sendBuildingRandomEventInfo(): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.BuildingRandomEventInfo);
    this.oneKey = answer.oneKey;
    this.removeAllBuildingRandomEventInfoVO();
    for (const entry of answer.info) if (entry.buildingRefId) this.keep(entry);
    this.createEvent(answer.info.findLast(({ buildingRefId }) => !buildingRefId));
    this.setEventCount(answer.count);
    AppFacade.it.sendNotification(CmdCode.BuildingRandomEventInfo, answer);
  }

  /** Building 0 stands for the matter that waits for the owner; `choice` counts from 1. */
  async sendBuildingRandomEventComplete(buildingRefId: number, eventRefId: number, choice = 0): Promise<void> {
    const request = { buildingRefId, eventRefId, ...(choice && { chooseRefId: choice }) };
    const answer = await SocketMgr.it.send(CmdCode.BuildingRandomEventComplete, request);
    const { current } = this;
    if (answer.buildingRefId) {
      if (this.getBuildingRandomEventInfoVO(answer.buildingRefId, answer.eventRefId)) {
        this.removeBuildingRandomEventInfoVO(answer.buildingRefId, answer.eventRefId);
        dataHooks.showReward(ItemUtils.server2itemList(answer.reward));
      }
    } else if (current?.vo.buildEventRef?.id === answer.eventRefId) {
      this.setEventCount(answer.count);
      this.createEvent(answer.nextEvent);
      current.openReward(answer.reward, answer.success, answer.chooseRefId);
    }
    AppFacade.it.sendNotification(CmdCode.BuildingRandomEventComplete, answer);
  }

  async sendBuildingRandomEventSetOneKey(oneKey: boolean): Promise<void> {
    await SocketMgr.it.send(CmdCode.BuildingRandomEventSetOneKey, { oneKey });
    this.oneKey = oneKey;
  }

  async sendBuildingRandomEventOneKey(): Promise<void> {
    const { reward } = await SocketMgr.it.send(CmdCode.BuildingRandomEventOneKey);
    this.setEventCount(0);
    this.createEvent();
    if (reward.length > 0) dataHooks.showReward(ItemUtils.server2itemList(reward));
    AppFacade.it.sendNotification(CmdCode.BuildingRandomEventOneKey);
  }
}

/** Several may end in the same second. */
const typeOf = ({ buildingRefId, eventRefId }: BuildingRandomEventInfoVO): string => `${buildingRefId}_${eventRefId}`;
