import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { PackRowUI } from '#ui/frame/packRow';
import { type Pack, showPack } from '../view/pack';

/** Texts and state of a row that sells a pack of items. The items and the price are set separately. */
export interface PackInfo {
  readonly name: string;
  /** Formatted purchase limit: "每日限购 2/5". */
  readonly left: string;
  readonly state: 'open' | 'soldOut' | 'locked';
  /** Whether to show a badge on the buy button. The badge is hidden while the pack is sold out or locked. */
  readonly calls: boolean;
  /** Called when the player taps the buy button. `control` is that button. */
  buy(control: Node): void;
}

/** List row that sells a pack: several items for one price. */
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
