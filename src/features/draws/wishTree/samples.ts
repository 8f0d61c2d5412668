import { ItemVO } from '#data/item/ItemVO';
import { WishType } from '#framework/enums/activities';

const [LEAVES, THREAD, DRESS, SHOES] = [100037, 200067, 506141, 508106];

export const sampleViewArguments = {
  'WishTreeView:night': () => [WishType.SILVER],
  WishTreeViewDialog: () => WishType.DIAMAND,
  WishTreeDressDetailDialog: () => [
    [new ItemVO(LEAVES, 50), new ItemVO(THREAD, 10), new ItemVO(SHOES, 1), new ItemVO(DRESS, 1)],
    null,
    WishType.DIAMAND,
    true,
  ],
};
