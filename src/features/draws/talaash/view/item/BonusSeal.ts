import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { BonusSealUI } from '#ui/talaash/item/BonusSeal';

/** Bonus for a full row or column of the pet board. `place` is the number of the row or column. */
export interface BoardBonus {
  readonly place: number;
  readonly reward: string;
  readonly isReady: boolean;
  readonly isTaken: boolean;
}

const FADED = 0.5;

/** Shows the bonus for a full row or column of the pet board, beside that row or column. */
export class BonusSeal extends BonusSealUI {
  set dataSource(bonus: BoardBonus) {
    const { reward, isReady, isTaken } = bonus;
    this.imgSeal.skin = ItemUtils.design2itemList(reward)[0]?.getItemIcon() ?? '';
    this.imgSeal.alpha = isTaken ? FADED : 1;
    this.imgTaken.visible = isTaken;
    RPMgr.setIcon(isReady, this.imgMedal);
  }
}
