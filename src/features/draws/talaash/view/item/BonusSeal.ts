import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { BonusSealUI } from '#ui/talaash/item/BonusSeal';

/** What a full row or column brings, at the edge of the board. */
export interface Bonus {
  readonly place: number;
  readonly reward: string;
  readonly isReady: boolean;
  readonly isTaken: boolean;
}

const FADED = 0.5;

export class BonusSeal extends BonusSealUI {
  set dataSource(bonus: Bonus) {
    const { reward, isReady, isTaken } = bonus;
    this.imgSeal.skin = ItemUtils.design2itemList(reward)[0]?.getItemIcon() ?? '';
    this.imgSeal.alpha = isTaken ? FADED : 1;
    this.imgTaken.visible = isTaken;
    RPMgr.setIcon(isReady, this.imgMedal);
  }
}
