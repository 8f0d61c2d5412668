import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { TileUI } from '#ui/frame/tile';
import type { ShownPrice } from './PriceTag';

/** Data of a `Tile`, a cell of a grid, such as goods for sale. */
export interface TileData {
  readonly name: string;
  readonly item: ItemVO;
  readonly note?: string;
  /** Price on the tile's buy button. If undefined, there is no button, and a tap anywhere on the tile calls `tap`. */
  readonly price?: ShownPrice;
  readonly state?: 'open' | 'ready' | 'done' | 'soldOut' | 'locked';
  /** Called when the player taps the tile or its buy button, with the tapped control. */
  tap?(control: Node): void;
}

const FADED = 0.5;
const STATE_SKINS: Readonly<Record<string, string>> = { done: 'ui/kit/tick.png', locked: 'ui/kit/lock.png' };

export class Tile extends TileUI {
  private row: TileData | null = null;

  constructor() {
    super();
    this.price.btnBuy.clickHandler = () => this.row?.tap?.(this.price.btnBuy);
  }

  set dataSource(row: TileData) {
    this.show(row);
  }

  show(row: TileData): void {
    const { name, item, note = '', price, state = 'open', tap } = row;
    const isReady = state === 'ready';
    this.row = row;
    this.clickHandler = price === undefined && tap ? () => tap(this) : null;
    this.lbName.text = name;
    this.lbNote.text = note;
    this.imgCard.skin = `ui/kit/${isReady ? 'cardOn' : 'card'}.png`;
    this.item.setData(item);
    this.item.alpha = state === 'done' ? FADED : 1;
    // While a reward is ready, a tap on its icon must claim the reward, not open the item's details.
    this.item.mouseEnabled = !isReady || price !== undefined;
    this.item.gray = state === 'locked';
    this.imgState.skin = STATE_SKINS[state] ?? '';
    this.price.visible = price !== undefined && state !== 'soldOut' && state !== 'done';
    if (price !== undefined) this.price.show(price, state === 'locked');
    this.imgSoldOut.visible = state === 'soldOut';
    RPMgr.setIcon(isReady, this);
  }
}
