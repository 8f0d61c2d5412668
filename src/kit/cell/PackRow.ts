import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { PackRowUI } from '#ui/frame/packRow';
import { type Pack, showPack } from '../view/pack';

/** What a row says of a pack besides its goods and their price. */
export interface PackInfo {
  readonly name: string;
  /** How often it can still be bought, as it is said: "每日限购 2/5". */
  readonly left: string;
  readonly state: 'open' | 'soldOut' | 'locked';
  /** She should take it. */
  readonly calls: boolean;
  /** With the button that was tapped. */
  buy(control: Node): void;
}

/** Several things for one price. */
export class PackRow extends PackRowUI {
  set dataSource(pack: Pack) {
    showPack(this, pack);
  }

  show({ name, left, state, calls, buy }: PackInfo): void {
    const { btnBuy } = this.price;
    const isSoldOut = state === 'soldOut';
    this.lbName.text = name;
    this.lbLeft.text = left;
    this.price.visible = !isSoldOut;
    this.lbVip.visible = !isSoldOut;
    this.imgSoldOut.visible = isSoldOut;
    btnBuy.gray = state === 'locked';
    btnBuy.clickHandler = () => buy(btnBuy);
    RPMgr.setIcon(calls && state === 'open', btnBuy);
  }
}
