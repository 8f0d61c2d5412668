import type { ItemVO } from '#data/item/ItemVO';
import { MathUtil } from '#framework/util/MathUtil';
import { type RowButton, showRowButton } from '#kit/cell/PersonRow';
import { showRankMedal } from '#kit/cell/showRankMedal';
import { FeastRankItemUI } from '#ui/feast/item/FeastRankItem';

export interface FeastRankRow {
  readonly place: number;
  readonly name: string;
  readonly score: number;
  readonly rewards?: readonly ItemVO[];
  readonly button?: RowButton;
}

export class FeastRankItem extends FeastRankItemUI {
  set dataSource(row: FeastRankRow) {
    const { button, name, place, rewards = [], score } = row;
    showRankMedal(this, place);
    this.lbName.text = name;
    this.lbScore.text = MathUtil.brief(score);
    this.listItem.visible = rewards.length > 0;
    this.listItem.array = rewards;
    showRowButton(this.btnTake, button);
  }
}
