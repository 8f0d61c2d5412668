import { IdentityGradingCountItemUI } from '#ui/identity/item/IdentityGradingCountItem';
import type { CurrShowVO } from '../../IdentityUtil';

/** What a promotion changes: an old and a new value. */
export class IdentityGradingCountItem extends IdentityGradingCountItemUI {
  override $varName = 'IdentityGradingCountItem';

  set dataSource(row: CurrShowVO | undefined) {
    if (!row) return;
    this.labName.text = row.name;
    this.labCount.text = row.countOne;
    this.labCount2.text = row.countTwo;
  }
}
