import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdLimitGiftVO } from '#protocol/net';
import { type LimitGiftRef, LimitGiftRefMgr } from './LimitGiftRefs';
import { findTriggeredGifts, GiftTrigger } from './LimitGiftRules';
import { LimitGiftVO } from './LimitGiftVO';

/**
 * Change of a limited-time pack that the server has reported: the pack is now on offer, or the player has bought it.
 */
interface GiftChange {
  readonly opened?: LimitGiftVO;
  readonly bought?: LimitGiftRef;
}

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [CmdCode.LimitGiftBc]: GiftChange;
    /** Index of the sold or expired pack in `LimitGiftProxy.gifts`, before it was removed. */
    [NotifyName.LIMIT_GIFT_REMOVE]: number;
  }
}

/** Limited-time packs that are on offer for the player, sorted by end time. */
export class LimitGiftProxy extends StateProxy<{ gifts: readonly LimitGiftVO[] }> {
  static override readonly NAME: string = 'LimitGiftProxy';
  declare static readonly re: LimitGiftProxy;

  protected fresh(): { gifts: readonly LimitGiftVO[] } {
    return { gifts: [] };
  }

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.LimitGiftBc, this, ({ gift }) =>
      AppFacade.it.tell(CmdCode.LimitGiftBc, gift ? this.onGift(gift) : {}),
    );
    AppFacade.it.listen(this, { [NotifyName.MAIN_TASK_CLICK]: this.onMainTask });
    clock.real.loop(Second, this, this.dropExpired);
  }

  get gifts(): readonly LimitGiftVO[] {
    return this.state.gifts;
  }

  sendLimitGiftInfoReq = () =>
    request(CmdCode.LimitGiftInfo, null, ({ gifts }) => this.storeGifts(gifts.map((gift) => this.updateGift(gift))));

  /** Asks the server to put packs on offer. The server sends a `LimitGiftBc` broadcast for each new offer. */
  sendLimitGiftCheck = (refId: number[]) => request(CmdCode.LimitGiftCheck, { refId });
  sendLimitGiftCheckItemEnoughGiftReq = (itemRefId: number) =>
    request(CmdCode.LimitGiftCheckItemEnoughGift, { itemRefId });

  sendLimitGiftBuy = (refId: number) =>
    request(CmdCode.LimitGiftBuy, { refId }, () =>
      this.storeGifts(this.gifts.filter(({ data }) => data.refId !== refId)),
    );

  /** Updates the existing object of a pack instead of replacing it, because an open dialog may show this object. */
  private updateGift(data: CmdLimitGiftVO): LimitGiftVO {
    const known = this.gifts.find((gift) => gift.data.refId === data.refId);
    known?.setData(data);
    return known ?? new LimitGiftVO(data);
  }

  /** Stores the packs, sorted by end time. Leaves out packs that are missing in the design table. */
  private storeGifts(gifts: readonly LimitGiftVO[]): void {
    this.state.gifts = gifts.filter(({ limitGiftRef }) => limitGiftRef).sort((a, b) => a.endTime - b.endTime);
  }

  /**
   * Applies a `LimitGiftBc` broadcast. Reports a pack that was paid with real money as bought, even if the client has
   * already removed the pack as expired.
   */
  private onGift(data: CmdLimitGiftVO): GiftChange {
    const index = this.gifts.findIndex((gift) => gift.data.refId === data.refId);
    if (data.status) {
      const row = LimitGiftRefMgr.it.getLimitGiftRefById(data.refId);
      if (index >= 0) this.remove(index);
      return row && (index >= 0 || row.productId > 0) ? { bought: row } : {};
    }
    const opened = new LimitGiftVO(data);
    this.storeGifts([...this.gifts.filter((_, i) => i !== index), opened]);
    return opened.limitGiftRef ? { opened } : {};
  }

  private remove(index: number): void {
    this.state.gifts = this.gifts.toSpliced(index, 1);
    EventCenter.event(NotifyName.LIMIT_GIFT_REMOVE, index);
  }

  private dropExpired(): void {
    while (this.gifts[0] && this.gifts[0].endTime <= TimerUtils.serverTime) this.remove(0);
  }

  private onMainTask(taskId: number): void {
    for (const { refId } of findTriggeredGifts(LimitGiftRefMgr.it.getLimitGiftRefs(), GiftTrigger.MainTask, taskId)) {
      void this.sendLimitGiftCheck([refId]);
    }
  }
}
