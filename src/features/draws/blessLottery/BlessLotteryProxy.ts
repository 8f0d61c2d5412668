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

type Told = { readonly lotteryInfo: CmdBlessLotteryInfo | null };

/** The fortune of the day. */
export class BlessLotteryProxy extends StateProxy<{ info: CmdBlessLotteryInfo | null }> {
  static override readonly NAME: string = 'BlessLotteryProxy';
  declare static readonly re: BlessLotteryProxy;

  protected fresh(): { info: CmdBlessLotteryInfo | null } {
    return { info: null };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.BlessLotteryActiveBc, this, this.keep);
  }

  /** A new day has a new fortune. */
  override async dealOClock(): Promise<void> {
    await this.sendBlessLotteryInfo();
  }

  sendBlessLotteryInfo = () => request(CmdCode.BlessLotteryInfo, null, (answer) => this.keep(answer));
  sendBlessLottery = (type: number) => request(CmdCode.BlessLottery, { type }, (answer) => this.keep(answer));

  /** A server may have nothing to say of somebody who hasn't asked yet. */
  private keep({ lotteryInfo }: Told): void {
    this.state.info = lotteryInfo ?? new CmdBlessLotteryInfo();
    const { buffRefId, buffType, lotteryRefId } = this.state.info;
    // Without its row a fortune closes at once, and she is told nothing.
    if (lotteryRefId > 0 && !this.fortune) GameLog.error(`BlessLotteryRef refId = ${lotteryRefId} 为空`);
    if (buffRefId > 0 && !this.buff)
      GameLog.error(`BlessLotteryBuffRef refId = ${buffRefId} buffType = ${buffType} 为空`);
  }

  /** She hasn't asked for one today. */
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
  /** How often the buff will help today. */
  get usesLeft(): number {
    return Math.max(0, (this.buff?.dayTimes ?? 0) - (this.state.info?.dayTimes ?? 0));
  }
  get rewards(): ItemVO[] {
    return ItemUtils.server2itemList(this.state.info?.reward ?? []);
  }

  /** She has read today's fortune to its end. */
  get isRead(): boolean {
    return TimerUtils.isToday(Number(PlayerProxy.re.getTempData(TEMP_DATA_KEY.BLESSLOTTERY) ?? 0));
  }
  markRead = (): Promise<unknown> =>
    PlayerProxy.re.sendPlayerSaveTempData(TEMP_DATA_KEY.BLESSLOTTERY, `${TimerUtils.serverTime}`);
}
