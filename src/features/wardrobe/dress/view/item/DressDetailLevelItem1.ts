import { DressDetailLevelItem1UI } from '#ui/dress/item/DressDetailLevelItem1';
import type { PieceAttributes } from '../../DressRefs';

/** Shows three attributes that a piece of clothing adds to one partner, or in total to several partners. */
export class DressDetailLevelItem1 extends DressDetailLevelItem1UI {
  show(row: PieceAttributes | null, partners = 1): void {
    const { txtOperate, txtAtk, txtHp } = this;
    const text = (values: readonly number[] = []): string => (values.length > 0 ? `+${values[0]! * partners}` : '');
    txtOperate.text = text(row?.operate);
    txtAtk.text = text(row?.minAtk);
    txtHp.text = text(row?.minHp);
  }
}
