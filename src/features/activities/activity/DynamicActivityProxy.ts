import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { DynamicActivityState } from '#framework/enums/activities';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { NetLog } from '#framework/log/loggers';
import { handleBroadcast, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { KeyedList } from '#framework/util/KeyedList';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdDynamicActivityInfo, CmdEnumActivityType, CmdItemVO, CmdOperationCode } from '#protocol/net';
import { type ActivityStateInfo, activityStateAt } from './ActivityRules';
import { ACTIVITY_OF_FEATURE, MULTI_ACTIVITY_FEATURES } from './activityOfFunction';
import { DynamicActivityVO } from './DynamicActivityVO';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [DynamicActivityNames.ACTIVITY_ALL_REFRESH]: undefined;
    [DynamicActivityNames.ACTIVITY_ADD_UPDATE]: DynamicActivityVO;
    /** Id of the activity that the server has added. */
    [DynamicActivityNames.ACTIVITY_ADD]: string;
    [DynamicActivityNames.ACTIVITY_BEGIN]: DynamicActivityVO;
    [DynamicActivityNames.ACTIVITY_REMOVE]: DynamicActivityVO;
    /** Sent when players can start to claim the rewards of activities. Contains the types of these activities. */
    [DynamicActivityNames.ACTIVITY_REWARDING]: readonly CmdEnumActivityType[];
    [DynamicActivityNames.ACTIVITY_KNOWN]: undefined;
    [DynamicActivityNames.ACTIVITY_REWARD]: readonly CmdItemVO[];
  }
}

const { ACTIVITY_ADD, ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, ACTIVITY_BEGIN } = DynamicActivityNames;
const { ACTIVITY_KNOWN, ACTIVITY_REMOVE, ACTIVITY_REWARDING } = DynamicActivityNames;

/** Activities that the operators have scheduled. Notifies listeners when activities are added, start, end or close. */
export class DynamicActivityProxy extends StateProxy<KeyedList<DynamicActivityVO, string>> {
  static override readonly NAME: string = 'DynamicActivityProxy';
  declare static readonly re: DynamicActivityProxy;

  protected fresh(): KeyedList<DynamicActivityVO, string> {
    return new KeyedList(({ activityId }) => activityId);
  }

  override onRegister(): void {
    handleBroadcast(
      CmdCode.DynamicActivityAddOrUpdate,
      this,
      ({ dynamicActivityInfo: info }) => info && this.storeActivity(info),
    );
    handleBroadcast(CmdCode.DynamicActivityDelete, this, ({ activityId }) => this.removeActivity(activityId));
    clock.real.loop(Second, this, this.checkStates);
  }

  override async dealOClock(): Promise<void> {
    await this.sendCmdGetDynamicActivityInfoReqMsg();
  }

  sendCmdGetDynamicActivityInfoReqMsg = () =>
    request(CmdCode.GetDynamicActivityInfo, null, ({ dynamicActivityInfo: infos }) => {
      const ids = infos.map(({ activityId }) => activityId);
      NetLog.info('activities', ids.join());
      if (infos.length > 0) {
        // Remove activities that were withdrawn while the connection was lost, and notify their listeners.
        for (const { activityId } of this.state.all) if (!ids.includes(activityId)) this.removeActivity(activityId);
        this.state.fill(infos.map((info) => new DynamicActivityVO(info, this.state.get(info.activityId))));
        AppFacade.it.eventAll(ACTIVITY_ALL_REFRESH);
      }
      this.checkStates();
    });

  async sendCmdGetPlayerDynamicActivityInfoReqMsg(activityId: string): Promise<void> {
    NetLog.info(await SocketMgr.it.send(CmdCode.GetPlayerDynamicActivityInfo, { activityId }));
  }

  async sendCmdDynamicActivityOtherOperationReqMsg(
    activityId: string,
    operationCode: CmdOperationCode,
    operationParam?: string,
  ): Promise<void> {
    const body = { activityId, operationCode, ...(operationParam !== undefined && { operationParam }) };
    NetLog.info(await SocketMgr.it.send(CmdCode.DynamicActivityOtherOperation, body));
  }

  private storeActivity(info: CmdDynamicActivityInfo): void {
    const { activityId } = info;
    NetLog.info('activity', activityId);
    const isNew = !this.state.has(activityId);
    const activity = new DynamicActivityVO(info, this.state.get(activityId));
    activity.phase = this.getActivityState(activity).state;
    this.state.patch([activity]);
    if (isNew) EventCenter.event(ACTIVITY_ADD, activityId);
    this.notifyUpdate(activity, isNew && activity.phase >= DynamicActivityState.ongoing);
  }

  private notifyUpdate(activity: DynamicActivityVO, begins: boolean): void {
    AppFacade.it.eventAll(ACTIVITY_ADD_UPDATE, activity);
    AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);
    if (begins) AppFacade.it.eventAll(ACTIVITY_BEGIN, activity);
  }

  private removeActivity(activityId: string): void {
    NetLog.info('activity ends', activityId);
    const activity = this.state.get(activityId);
    if (!activity) return;
    this.state.drop([activityId]);
    AppFacade.it.eventAll(ACTIVITY_REMOVE, activity);
  }

  /**
   * Called every second. Notifies listeners about activities whose state has changed, and removes closed activities.
   */
  private checkStates(): void {
    const paying: DynamicActivityVO[] = [];
    let isOneOver = false;
    const { ongoing, rewarding, rewardEnd, closed } = DynamicActivityState;
    for (const activity of this.state.all) {
      const { state } = this.getActivityState(activity);
      const { phase = state } = activity;
      activity.phase = state;
      if (phase < state && (phase === ongoing || state === rewardEnd)) isOneOver = true;
      if (phase < ongoing && state === ongoing) this.notifyUpdate(activity, true);
      if (state === closed) this.removeActivity(activity.activityId);
      else if (state === rewarding && !activity.rewardingEvent) paying.push(activity);
    }
    // Refresh views and icons: the time to play an activity, or to claim its rewards, has just ended.
    if (isOneOver) {
      AppFacade.it.tell(ACTIVITY_KNOWN);
      AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);
    }
    if (paying.length === 0) return;
    for (const activity of paying) activity.rewardingEvent = true;
    AppFacade.it.tell(
      ACTIVITY_REWARDING,
      paying.map(({ activityType }) => activityType),
    );
  }

  /** Returns the first activity of a type, even if the activity isn't open. */
  getActivityVO = (type: CmdEnumActivityType): DynamicActivityVO | null =>
    this.state.all.find(({ activityType }) => activityType === type) ?? null;

  getActivityVOById(activityId: string): DynamicActivityVO | null {
    const activity = this.state.get(activityId);
    return activity?.isOpen ? activity : null;
  }

  /** Activities of a type that are open now. */
  getActivityVOs(type: CmdEnumActivityType): DynamicActivityVO[] {
    const now = TimerUtils.serverTime;
    return this.state.all.filter(
      ({ activityType, isOpen, closeTime }) => activityType === type && isOpen && closeTime > now,
    );
  }

  activityIsOpen = (type: CmdEnumActivityType): boolean => this.getActivityVO(type)?.isOpen ?? false;

  getActivityState = (activity: DynamicActivityVO | null | undefined): ActivityStateInfo =>
    activityStateAt(activity, TimerUtils.serverTime);
  getActivityStateByActivityId = (activityId: string): ActivityStateInfo =>
    this.getActivityState(this.getActivityVOById(activityId));

  activityIsOpenAndGoing = (activityId = ''): boolean =>
    this.getActivityStateByActivityId(activityId).state === DynamicActivityState.ongoing;
  activityIsOpenAndGoingByType = (type: CmdEnumActivityType): boolean =>
    this.getActivityVOs(type).some(({ activityId }) => this.activityIsOpenAndGoing(activityId));

  /** Returns the activity behind a game feature's icon. Null if several are possible and `activityId` is missing. */
  getActivityVOByOpenId(fnId: number, activityId = ''): DynamicActivityVO | null {
    if (activityId) return this.getActivityVOById(activityId);
    if (MULTI_ACTIVITY_FEATURES.includes(fnId)) return null;
    const kind = ACTIVITY_OF_FEATURE[fnId];
    return kind === undefined ? null : this.getActivityVO(kind);
  }
}
