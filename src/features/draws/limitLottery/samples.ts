import { ItemVO } from '#data/item/ItemVO';

const [RIBBON, THREAD, DRESS] = [212402, 200067, 506143];

export const sampleViewArguments = {
  LimitLotteryDressDetailDialog: () => [
    [new ItemVO(RIBBON, 1), new ItemVO(THREAD, 30), new ItemVO(DRESS, 1)],
    null,
    null,
    true,
  ],
};
