import { Day } from '#framework/constants';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdBanquetInfo } from '#protocol/net';

interface State {
  /** Title id of the contest winner that the player has asked for advice; 0 before the player asks. */
  index: number;
  /** Server time at which the last contest ends; 0 without contests. */
  lastActivityEndTime: number;
  seats: readonly CmdBanquetInfo[];
}

/** Banquet at which the player can ask a contest winner for advice. Ends a day after the last contest. */
export class BanquetProxy extends StateProxy<State> {
  static override readonly NAME: string = 'BanquetProxy';
  declare static readonly re: BanquetProxy;

  protected fresh(): State {
    return { index: 0, lastActivityEndTime: 0, seats: [] };
  }

  /** Reloads the banquet at midnight, when new contests begin. */
  override async dealOClock(): Promise<void> {
    await this.sendBanquetInfo();
  }

  get index(): number {
    return this.state.index;
  }

  get lastActivityEndTime(): number {
    return this.state.lastActivityEndTime;
  }

  seatOf = (title: number): CmdBanquetInfo | undefined => this.state.seats.find(({ index }) => index === title);

  isBanquetDisappear(): boolean {
    const { lastActivityEndTime: end } = this;
    return end <= 0 || TimerUtils.serverTime >= end + Day;
  }

  sendBanquetInfo = () =>
    request(CmdCode.DynamicBanquetInfo, null, ({ index, info, lastActivityEndTime }) =>
      Object.assign(this.state, { index, seats: info, lastActivityEndTime: longToNumber(lastActivityEndTime) }),
    );

  sendBanquetTakeReward = (title: number) =>
    request(CmdCode.DynamicBanquetTakeReward, { index: title }, ({ index }) => {
      this.state.index = index;
    });
}
