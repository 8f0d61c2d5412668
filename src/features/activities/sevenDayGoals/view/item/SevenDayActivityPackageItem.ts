import { showPack } from '#kit/view/pack';
import { SevenDayActivityPackageItemUI } from '#ui/sevenDayGoals/item/SevenDayActivityPackageItem';
import type { PackWithPoints } from '../rows';

/** Gift pack of a day, with the points that it grants. */
export class SevenDayActivityPackageItem extends SevenDayActivityPackageItemUI {
  set dataSource(pack: PackWithPoints) {
    this.txtScore.text = `+${pack.score}`;
    showPack(this.row, pack);
    if (pack.before) this.row.lbVip.text = pack.before;
  }
}
