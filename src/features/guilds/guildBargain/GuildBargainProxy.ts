import { GlobalData } from '#data/player/GlobalData';
import { AppFacade } from '#framework/facade/AppFacade';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdGuildBargainActivityVO, CmdGuildBargainInfo } from '#protocol/net';
import { bargainEnd } from './GuildBargainGiftRefMgr';

type Cuts = KeyedList<CmdGuildBargainInfo>;
type Time = number | bigint;

interface Bargains {
  /** Bargains of the player's guild, identified by their start time. */
  running: CmdGuildBargainActivityVO[];
  /** Start time of the guild bargain that the player opened last. `open` contains its discounts. */
  openStart: number;
  readonly open: Cuts;
  /** Discounts in the bargain of a limited-time activity, not in the guild's regular bargains. */
  readonly activity: Cuts;
  isActivityBought: boolean;
}

const cuts = (): Cuts => new KeyedList(({ playerId }) => playerId);

/** Guild bargains: members haggle together to lower a price. */
export class GuildBargainProxy extends StateProxy<Bargains> {
  static override readonly NAME: string = 'GuildBargainProxy';
  declare static readonly re: GuildBargainProxy;

  protected fresh(): Bargains {
    return { running: [], openStart: 0, open: cuts(), activity: cuts(), isActivityBought: false };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.GuildBargainActivityBc, this, ({ info }) => info && this.storeBargain(info));
    handleBroadcast(CmdCode.GuildBargainBc, this, ({ info }) => this.state.activity.patch(info));
    AppFacade.it.listen(this, { [CmdCode.GuildExit]: () => this.clear() });
  }

  /** Refreshes the list at midnight, which removes bargains that have ended. */
  override async dealOClock(): Promise<void> {
    if (GlobalData.player.guildId > 0) await this.sendGuildBargainInfoActivityReqMsg();
  }

  // Regular bargains of the guild. Despite `Activity` in their names, these messages belong to no activity.

  sendGuildBargainInfoActivityReqMsg = () =>
    request(CmdCode.GuildBargainActivityInfo, null, ({ infos }) => {
      this.state.running = infos;
    });

  sendGuildBargainActivityReqMsg = (startTime: Time) =>
    request(CmdCode.GuildBargainActivity, { startTime }, (answer) => {
      const one = this.find(answer.startTime);
      if (one) this.storeBargain(Object.assign(one, { info: answer.info }));
      else this.state.open.patch(answer.info);
    });

  sendGuildBargainActivityBuyReqMsg = (startTime: Time) =>
    request(CmdCode.GuildBargainActivityBuy, { startTime }, (answer) => {
      const one = this.find(answer.startTime);
      if (one) one.buy = true;
    });

  sendGuildBargainActivityExitReqMsg = () => request(CmdCode.GuildBargainActivityExit);

  /** Adds or replaces a bargain. If the open view shows this bargain, its list of discounts is updated, too. */
  private storeBargain(info: CmdGuildBargainActivityVO): void {
    const { running, openStart } = this.state;
    const at = running.findIndex((one) => isSame(one, info.startTime));
    if (at < 0) running.push(info);
    else running[at] = info;
    if (isSame(info, openStart)) this.state.open.fill(info.info);
  }

  private find = (startTime: Time): CmdGuildBargainActivityVO | undefined =>
    this.state.running.find((one) => isSame(one, startTime));

  get activity(): readonly CmdGuildBargainActivityVO[] {
    return this.state.running;
  }

  getActivityBuy = (startTime: Time): boolean => this.find(startTime)?.buy ?? false;

  /**
   * Finds the bargain with this start time or, if it has ended, the first one that is still running. Ended bargains
   * stay in the list until midnight.
   */
  findActivityElseFirst(startTime: Time): CmdGuildBargainActivityVO | undefined {
    const open = this.state.running.filter((one) => TimerUtils.serverTime < bargainEnd(one));
    return open.find((one) => isSame(one, startTime)) ?? open[0];
  }

  /** Stores which guild bargain the open view shows, so that `activityinfo` returns its discounts. */
  openActivity({ startTime, info }: CmdGuildBargainActivityVO): void {
    this.state.openStart = longToNumber(startTime);
    this.activitInfo = info;
  }
  set activitInfo(info: readonly CmdGuildBargainInfo[]) {
    this.state.open.fill(info);
  }
  get activityinfo(): readonly CmdGuildBargainInfo[] {
    return this.state.open.all;
  }

  // Requests for the bargain of a limited-time activity

  sendGuildBargainInfoReqMsg = (activityId: string) =>
    request(CmdCode.GuildBargainInfo, { activityId }, ({ info, buy }) => {
      this.state.activity.fill(info);
      this.state.isActivityBought = buy;
    });

  sendGuildBargainReqMsg = (activityId: string) =>
    request(CmdCode.GuildBargain, { activityId }, ({ info }) => this.state.activity.patch(info));

  sendGuildBargainBuyReqMsg = (activityId: string) =>
    request(CmdCode.GuildBargainBuy, { activityId }, () => {
      this.state.isActivityBought = true;
    });

  sendGuildBargainExitReqMsg = () => request(CmdCode.GuildBargainExit);

  get info(): readonly CmdGuildBargainInfo[] {
    return this.state.activity.all;
  }
  get buy(): boolean {
    return this.state.isActivityBought;
  }
}

const isSame = (one: CmdGuildBargainActivityVO, startTime: Time): boolean =>
  longToNumber(one.startTime) === longToNumber(startTime);
