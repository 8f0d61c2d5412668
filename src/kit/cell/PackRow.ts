import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { PackRowUI } from '#ui/frame/packRow';
import type { Asked } from './PriceTag';

/** Several things for one price. */
export interface PackInfo {
  readonly name: string;
  readonly rewards: readonly ItemVO[];
  readonly price: Asked;
  /** How often it can still be bought, as it is said: "每日限购 2/5". */
  readonly left?: string;
  readonly state?: 'open' | 'soldOut' | 'locked';
  /** With the button that was tapped. */
  buy(control: Node): void;
}

export class PackRow extends PackRowUI {
  override $varName = 'PackRow';

  set dataSource(pack: PackInfo | undefined) {
    if (pack) this.show(pack);
  }

  show(pack: PackInfo): void {
    const { name, rewards, price, left = '', state = 'open' } = pack;
    const isSoldOut = state === 'soldOut';
    this.lbName.text = name;
    this.lbLeft.text = left;
    this.listItem.array = rewards;
    this.price.show(price, state === 'locked');
    this.price.visible = !isSoldOut;
    this.imgSoldOut.visible = isSoldOut;
    RPMgr.setIcon(price === null && state === 'open', this.price.btnBuy);
    this.price.btnBuy.clickHandler = () => pack.buy(this.price.btnBuy);
  }
}
