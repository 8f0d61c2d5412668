import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdWeeklyCardInfo } from '#protocol/net';

/** The player's weekly card: when it expires, and whether today's gift was claimed. */
export class WeeklyCardProxy extends StateProxy<KeyedList<CmdWeeklyCardInfo>> {
  static override readonly NAME: string = 'WeeklyCardProxy';
  declare static readonly re: WeeklyCardProxy;

  protected fresh(): KeyedList<CmdWeeklyCardInfo> {
    return new KeyedList(({ refId }) => refId);
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.WeeklyCardBc, this, ({ info }) => info && this.state.patch([info]));
  }

  /** Loads the card again at midnight, so that the player can claim the next daily gift. */
  override async dealOClock(): Promise<void> {
    if (this.isActive) await this.sendWeeklyCardInfo();
  }

  getInfo = (): CmdWeeklyCardInfo | undefined => this.state.all[0];

  /** Time at which the card expires, in milliseconds since the epoch; 0 if the player never had a card. */
  get end(): number {
    return longToNumber(this.getInfo()?.effectTime);
  }
  get isActive(): boolean {
    return this.end > TimerUtils.serverTime;
  }
  get canReceive(): boolean {
    return this.isActive && !this.getInfo()!.reward;
  }

  sendWeeklyCardInfo = () => request(CmdCode.WeeklyCardInfo, null, ({ infos }) => this.state.fill(infos));

  sendWeeklyCardDailyReward = (refId: number) =>
    request(CmdCode.WeeklyCardDailyReward, { refId }, (answer) => {
      const card = this.state.get(answer.refId);
      if (card) card.reward = true;
    });
}
