import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdLimitGiftVO } from '#protocol/net';
import { LimitGiftProxy } from './LimitGiftProxy';
import { LimitGiftVO } from './LimitGiftVO';

/** Puts the first `count` packs of the design table on offer. */
function openGifts(count: number): void {
  const gifts = Array.from({ length: count }, (_, i) => {
    const endTime = TimerUtils.serverTime + (i + 1) * 1_700_000;
    return new LimitGiftVO(new CmdLimitGiftVO({ refId: i + 1, endTime }));
  });
  Object.assign(LimitGiftProxy.re, { state: { gifts } });
}

export const sampleViewArguments = {
  LimitGiftDialog: () => void openGifts(4),
  'LimitGiftDialog:one': () => void openGifts(1),
};
