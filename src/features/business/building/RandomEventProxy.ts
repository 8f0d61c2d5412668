import { GlobalData } from '#data/player/GlobalData';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdBuildingRandomEventVO } from '#protocol/net';
import { BuildingRandomEventInfoVO } from './BuildingRandomEventInfoVO';
import { createLeafEvent, type LeafEvent } from './LeafEvent';

interface Events {
  readonly atShops: Map<number, BuildingRandomEventInfoVO[]>;
  /** Random event for the shop owner that the player can handle now. Included in the number `waiting`. */
  current: LeafEvent | null;
  waiting: number;
  /** Event that the latest response completed; undefined if the event had already expired. */
  ended?: BuildingRandomEventInfoVO | LeafEvent | null | undefined;
  oneKey: boolean;
}

/** State of the random events: events at the shops, and owner events, which the player handles one after another. */
export abstract class RandomEventProxy extends StateProxy<Events> {
  protected fresh(): Events {
    return { atShops: new Map(), current: null, waiting: 0, oneKey: false };
  }

  override onRegister(): void {
    AppFacade.it.listen(this, { [CmdCode.PlayerBc]: this.checkNextFixedTime });
  }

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

  private keep(entry: MessageBody<CmdBuildingRandomEventVO>): void {
    const event = new BuildingRandomEventInfoVO().setBuildingRandomEventInfoVO(entry);
    const { buildingRefId, eventRefId, expiredTime } = event;
    // Skip events that have already expired: no timer would remove them.
    if (expiredTime !== -1 && expiredTime <= TimerUtils.serverTime) return;
    this.state.atShops.set(buildingRefId, [...this.getBuildingRandomEventInfoVOs(buildingRefId), event]);
    if (expiredTime === -1) return;
    const body = [buildingRefId, eventRefId];
    ExpireTimerProxy.re.add(expiredTime, { name: NotifyName.REMOVE_RANDOM_EVENT, body, type: typeOf(event) });
  }

  private forget(event: BuildingRandomEventInfoVO): void {
    ExpireTimerProxy.re.removeByNotifierName(event.expiredTime, NotifyName.REMOVE_RANDOM_EVENT, typeOf(event));
  }

  // Access to the owner events: random events for the player as shop owner, completed one after another.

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

  createEvent(entry?: MessageBody<CmdBuildingRandomEventVO> | null): LeafEvent | null {
    this.state.current = entry?.eventRefId ? createLeafEvent(entry, this.sendBuildingRandomEventComplete) : null;
    return this.state.current;
  }

  // Timers for requesting new random events, and the requests to the server.

  randomTime(time: number): void {
    if (time) ExpireTimerProxy.re.add(time, { name: NotifyName.REFRESH_RANDOM_LIST_EVENT });
  }

  checkNextFixedTime(): void {
    const time = longToNumber(GlobalData.player.nextFixedTime);
    if (time) ExpireTimerProxy.re.add(time, { name: NotifyName.RefreshNextFixedTime });
  }

  sendBuildingRandomEventInfo = () =>
    request(CmdCode.BuildingRandomEventInfo, null, ({ oneKey, info, count }) => {
      this.state.oneKey = oneKey;
      this.removeAllBuildingRandomEventInfoVO();
      for (const entry of info) if (entry.buildingRefId) this.keep(entry);
      this.createEvent(info.findLast(({ buildingRefId }) => !buildingRefId));
      this.setEventCount(count);
      // Start the timer for the next event: after a login, its time is known before any `PlayerBc` arrives.
      this.checkNextFixedTime();
    });

  /**
   * Completes a shop event, or the current owner event if `buildingRefId` is 0. `choice` is the chosen option (1 or 2),
   * or the id of the partner sent on an errand.
   */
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

/** Distinguishes the timers of events that expire in the same second. Otherwise, only one event would be removed. */
const typeOf = ({ buildingRefId, eventRefId }: BuildingRandomEventInfoVO): string => `${buildingRefId}_${eventRefId}`;
