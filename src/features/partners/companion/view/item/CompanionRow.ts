import { ItemVO } from '#data/item/ItemVO';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { getOrderColor } from '#framework/enums/colours';
import { MathUtil } from '#framework/util/MathUtil';
import { CompanionRowUI } from '#ui/companion/item/CompanionRow';

/** Partner or vehicle whose name a list entry shows in brackets, in the colour of the quality (`order`). */
export interface NamedOwner {
  readonly order: number;
  readonly ref: { readonly name: string };
}

/** Entry of a list to choose from: a vehicle or pet for a partner, or a partner for a vehicle. */
export interface CompanionChoice<Owner extends NamedOwner = TalentInfoVO> {
  readonly id: number;
  readonly kind: number;
  readonly name: string;
  readonly order: number;
  readonly level: number;
  /** Soul level of a pet, as a text. */
  readonly soul?: string;
  readonly facts: string;
  readonly power: number;
  /** Partner who has this vehicle or pet. In a list of partners: the vehicle that this partner has. */
  readonly owner: Owner | null;
  /** Whether this vehicle or pet has more power than the partner's current one. */
  readonly isStronger?: boolean;
  /** Label of the entry's button. If omitted, the button is hidden. */
  readonly button?: string;
  readonly isOwn?: boolean;
  readonly choose?: () => void;
}

export class CompanionRow extends CompanionRowUI {
  /** Shows an entry, or a text as a heading between entries. */
  set dataSource(row: CompanionChoice<NamedOwner> | string) {
    this.imgRow.visible = this.boxRow.visible = typeof row !== 'string';
    this.lbHeading.text = typeof row === 'string' ? row : '';
    if (typeof row !== 'string') this.show(row);
  }

  private show(row: CompanionChoice<NamedOwner>): void {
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
