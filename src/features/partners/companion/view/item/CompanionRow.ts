import { ItemVO } from '#data/item/ItemVO';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { getOrderColor } from '#framework/enums/colours';
import { MathUtil } from '#framework/util/MathUtil';
import { CompanionRowUI } from '#ui/companion/item/CompanionRow';

export interface Named {
  readonly order: number;
  readonly ref: { readonly name: string };
}

/** A vehicle or pet that a partner could have, or a partner who could have one. */
export interface Choice<Owner extends Named = TalentInfoVO> {
  readonly id: number;
  readonly kind: number;
  readonly name: string;
  readonly order: number;
  readonly level: number;
  /** How far a pet's soul has come. */
  readonly soul?: string;
  readonly facts: string;
  readonly power: number;
  /** Who has it now; of a partner, what she has. */
  readonly owner: Owner | null;
  /** More than what she has now. */
  readonly isStronger?: boolean;
  /** What its button says, and nothing where it has none. */
  readonly button?: string;
  readonly isOwn?: boolean;
  readonly choose?: () => void;
}

export class CompanionRow extends CompanionRowUI {
  /** A text stands above some of them. */
  set dataSource(row: Choice<Named> | string) {
    this.imgRow.visible = this.boxRow.visible = typeof row !== 'string';
    this.lbHeading.text = typeof row === 'string' ? row : '';
    if (typeof row !== 'string') this.show(row);
  }

  private show(row: Choice<Named>): void {
    const { item, lbName, lbLevel, lbOwner, lbFacts, lbPower, imgStronger, btnEquip } = this;
    item.showTipsEnable = false;
    item.setCustomCountStr('');
    item.setData(new ItemVO(row.kind, 1));
    lbName.text = row.name;
    lbName.color = getOrderColor(row.order);
    lbLevel.text = `Lv.${row.level}${row.soul ? ` [${row.soul}]` : ''}`;
    lbOwner.text = row.owner ? `[${row.owner.ref.name}]` : '';
    if (row.owner) lbOwner.color = getOrderColor(row.owner.order);
    lbFacts.text = row.facts;
    lbPower.text = MathUtil.brief(row.power);
    imgStronger.visible = row.isStronger === true;
    btnEquip.visible = row.button !== undefined;
    btnEquip.label = row.button ?? '';
    btnEquip.gray = row.isOwn === true;
    btnEquip.clickHandler = () => row.choose?.();
  }
}
