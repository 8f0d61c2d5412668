import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { InvestDonateRowUI } from '#ui/invest/item/InvestDonateRow';

/** Item that members can donate to a stronghold (a building of the guild). */
export interface DonatableItem {
  readonly item: ItemVO;
  readonly given: number;
  /** Number of pieces that the next level costs; 0 at the highest level. */
  readonly needed: number;
  /** Whether the player has so many pieces that a badge suggests a donation. */
  readonly isMany: boolean;
  tap(): void;
}

export class InvestDonateRow extends InvestDonateRowUI {
  set dataSource(gift: DonatableItem) {
    this.show(gift);
  }

  show({ item, given, needed, isMany, tap }: DonatableItem): void {
    const { btnDonate } = this;
    this.item.setData(item);
    this.item.setCustomCountStr(MathUtil.brief(item.getBagCount()));
    this.lblName.text = item.itemName;
    this.bar.value = needed > 0 ? Math.min(1, given / needed) : 1;
    this.lblProg.text = `${MathUtil.brief(given)}/${MathUtil.brief(needed)}`;
    btnDonate.label = item.getBagCount() > 0 ? Language.c82 : Language.m201;
    btnDonate.clickHandler = tap;
    RPMgr.setIcon(isMany, btnDonate);
  }
}
