import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { StateProxy } from '#framework/facade/StateProxy';
import { GameLog } from '#framework/log/loggers';
import { handleBroadcast, request } from '#framework/net/request';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { CmdBlessLotteryInfo } from '#protocol/net';
import { blessLotteryBuffRef, blessLotteryRef } from './tables';

type BlessLotteryMessage = { readonly lotteryInfo: CmdBlessLotteryInfo | null };

/** Daily fortune: a stick drawn once a day brings a reward and a blessing (extra income for some actions). */
export class BlessLotteryProxy extends StateProxy<{ info: CmdBlessLotteryInfo | null }> {
  static override readonly NAME: string = 'BlessLotteryProxy';
  declare static readonly re: BlessLotteryProxy;

  protected fresh(): { info: CmdBlessLotteryInfo | null } {
    return { info: null };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.BlessLotteryActiveBc, this, this.keepInfo);
  }

  /** Reloads the data at midnight, when the player can draw a new fortune. */
  override async dealOClock(): Promise<void> {
    await this.sendBlessLotteryInfo();
  }

  sendBlessLotteryInfo = () => request(CmdCode.BlessLotteryInfo, null, (answer) => this.keepInfo(answer));
  sendBlessLottery = (type: number) => request(CmdCode.BlessLottery, { type }, (answer) => this.keepInfo(answer));

  /** Stores the fortune that the server has sent. `lotteryInfo` may be null before the player's first draw. */
  private keepInfo({ lotteryInfo }: BlessLotteryMessage): void {
    this.state.info = lotteryInfo ?? new CmdBlessLotteryInfo();
    const { buffRefId, buffType, lotteryRefId } = this.state.info;
    // Log rows that are missing in the design tables: without the fortune's row, the result view closes without a
    // message.
    if (lotteryRefId > 0 && !this.fortune) GameLog.error(`BlessLotteryRef refId = ${lotteryRefId} 为空`);
    if (buffRefId > 0 && !this.buff)
      GameLog.error(`BlessLotteryBuffRef refId = ${buffRefId} buffType = ${buffType} 为空`);
  }

  /** Whether the player can still draw today's fortune. False until the server has answered. */
  get isDue(): boolean {
    return this.state.info?.lotteryRefId === 0;
  }
  get fortune(): RowOf<typeof blessLotteryRef> | undefined {
    return rows(blessLotteryRef).get(this.state.info?.lotteryRefId ?? 0);
  }
  get buff(): RowOf<typeof blessLotteryBuffRef> | undefined {
    const { buffRefId = 0, buffType = 0 } = this.state.info ?? {};
    return rows(blessLotteryBuffRef).get(buffRefId, buffType);
  }
  /** Number of further actions today for which the daily fortune's blessing brings extra income. */
  get usesLeft(): number {
    return Math.max(0, (this.buff?.dayTimes ?? 0) - (this.state.info?.dayTimes ?? 0));
  }
  get rewards(): ItemVO[] {
    return ItemUtils.server2itemList(this.state.info?.reward ?? []);
  }

  /** Whether the player has closed the result view today. */
  get isRead(): boolean {
    return TimerUtils.isToday(Number(PlayerProxy.re.getTempData(TEMP_DATA_KEY.BLESSLOTTERY) ?? 0));
  }
  markRead = (): Promise<unknown> =>
    PlayerProxy.re.sendPlayerSaveTempData(TEMP_DATA_KEY.BLESSLOTTERY, `${TimerUtils.serverTime}`);
}
