import { GlobalData } from '#data/player/GlobalData';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import type { CmdBuildingRandomEventVO } from '#protocol/net';
import { BuildingRandomEventInfoVO } from './BuildingRandomEventInfoVO';
import { type LeafEvent, leafEventOf } from './LeafEvent';

interface Events {
  readonly atShops: Map<number, BuildingRandomEventInfoVO[]>;
  /** The matter that is next for the owner, and how many there are. */
  current: LeafEvent | null;
  waiting: number;
  /** What the latest answer brought to an end; nothing when that was over already. */
  ended?: BuildingRandomEventInfoVO | LeafEvent | null | undefined;
  oneKey: boolean;
}

/** What happens at the shops, and the matters that wait for their owner one after the other. */
export abstract class RandomEventProxy extends StateProxy<Events> {
  protected fresh(): Events {
    return { atShops: new Map(), current: null, waiting: 0, oneKey: false };
  }

  override onRegister(): void {
    AppFacade.it.listen(this, { [CmdCode.PlayerBc]: this.checkNextFixedTime });
  }

  // At the shops

  getBuildingRandomEventInfoVOs(building: number): readonly BuildingRandomEventInfoVO[] {
    return this.state.atShops.get(building) ?? [];
  }

  getBuildingRandomEventInfoVO(building: number, event: number): BuildingRandomEventInfoVO | undefined {
    return this.getBuildingRandomEventInfoVOs(building).find(({ eventRefId }) => eventRefId === event);
  }

  removeBuildingRandomEventInfoVO(building: number, event: number): void {
    const gone = this.getBuildingRandomEventInfoVO(building, event);
    if (!gone) return;
    this.forget(gone);
    this.state.atShops.set(
      building,
      this.getBuildingRandomEventInfoVOs(building).filter((one) => one !== gone),
    );
  }

  removeAllBuildingRandomEventInfoVO(): void {
    for (const event of [...this.state.atShops.values()].flat()) this.forget(event);
    this.state.atShops.clear();
  }

  private keep(entry: Body<CmdBuildingRandomEventVO>): void {
    const event = new BuildingRandomEventInfoVO().setBuildingRandomEventInfoVO(entry);
    const { buildingRefId, eventRefId, expiredTime } = event;
    // Over before it was told: nothing would ever end it.
    if (expiredTime !== -1 && expiredTime <= TimerUtils.serverTime) return;
    this.state.atShops.set(buildingRefId, [...this.getBuildingRandomEventInfoVOs(buildingRefId), event]);
    if (expiredTime === -1) return;
    const body = [buildingRefId, eventRefId];
    ExpireTimerProxy.re.add(expiredTime, { name: NotifyName.REMOVE_RANDOM_EVENT, body, type: typeOf(event) });
  }

  private forget(event: BuildingRandomEventInfoVO): void {
    ExpireTimerProxy.re.removeByNotifierName(event.expiredTime, NotifyName.REMOVE_RANDOM_EVENT, typeOf(event));
  }

  // Waiting for the owner

  getEvent(): LeafEvent | null {
    return this.state.current;
  }
  getEnded(): Events['ended'] {
    return this.state.ended;
  }
  getEventLength(): number {
    return this.state.waiting;
  }
  getOneKey(): boolean {
    return this.state.oneKey;
  }

  setEventCount(count: number): void {
    this.state.waiting = count;
  }

  createEvent(entry?: Body<CmdBuildingRandomEventVO> | null): LeafEvent | null {
    this.state.current = entry?.eventRefId ? leafEventOf(entry, this.sendBuildingRandomEventComplete) : null;
    return this.state.current;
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

  sendBuildingRandomEventInfo = () =>
    request(CmdCode.BuildingRandomEventInfo, null, ({ oneKey, info, count }) => {
      this.state.oneKey = oneKey;
      this.removeAllBuildingRandomEventInfoVO();
      for (const entry of info) if (entry.buildingRefId) this.keep(entry);
      this.createEvent(info.findLast(({ buildingRefId }) => !buildingRefId));
      this.setEventCount(count);
    });

  /** Building 0 stands for the matter that waits for the owner; `choice` counts from 1. */
  sendBuildingRandomEventComplete = (buildingRefId: number, eventRefId: number, choice = 0): Promise<unknown> => {
    const body = { buildingRefId, eventRefId, ...(choice && { chooseRefId: choice }) };
    return request(CmdCode.BuildingRandomEventComplete, body, (answer) => {
      const { current } = this.state;
      const isCurrent = !answer.buildingRefId && current?.vo.buildEventRef?.id === answer.eventRefId;
      this.state.ended = isCurrent
        ? current
        : this.getBuildingRandomEventInfoVO(answer.buildingRefId, answer.eventRefId);
      this.removeBuildingRandomEventInfoVO(answer.buildingRefId, answer.eventRefId);
      if (!isCurrent) return;
      this.setEventCount(answer.count);
      this.createEvent(answer.nextEvent);
    });
  };

  sendBuildingRandomEventSetOneKey = (oneKey: boolean) =>
    request(CmdCode.BuildingRandomEventSetOneKey, { oneKey }, () => {
      this.state.oneKey = oneKey;
    });

  sendBuildingRandomEventOneKey = () =>
    request(CmdCode.BuildingRandomEventOneKey, null, () => {
      this.setEventCount(0);
      this.createEvent();
    });
}

/** Several may end in the same second. */
const typeOf = ({ buildingRefId, eventRefId }: BuildingRandomEventInfoVO): string => `${buildingRefId}_${eventRefId}`;
