import { longToNumber } from '#framework/util/longToNumber';
import type { CmdLimitGiftVO } from '#protocol/net';
import { type LimitGiftRef, LimitGiftRefMgr } from './LimitGiftRefs';

/** Limited-time pack that is on offer for the player. */
export class LimitGiftVO {
  limitGiftRef!: LimitGiftRef | null;
  data!: CmdLimitGiftVO;

  constructor(data: CmdLimitGiftVO) {
    this.setData(data);
  }

  setData(data: CmdLimitGiftVO): void {
    this.data = data;
    this.limitGiftRef = LimitGiftRefMgr.it.getLimitGiftRefById(data.refId);
  }

  get endTime(): number {
    return longToNumber(this.data.endTime);
  }
}
