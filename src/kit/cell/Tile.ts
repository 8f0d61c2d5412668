import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { TileUI } from '#ui/frame/tile';
import type { ShownPrice } from './PriceTag';

/** Cell of a grid: goods for sale, or a day of a calendar. */
export interface TileData {
  readonly name: string;
  readonly item: ItemVO;
  readonly note?: string;
  /** Adds a buy button. Without a price, the whole tile is tappable. */
  readonly price?: ShownPrice;
  readonly state?: 'open' | 'ready' | 'done' | 'soldOut' | 'locked';
  /** Called with the tapped tile or button. */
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
    // A tap on a claimable tile claims it and doesn't open the item's details.
    this.item.mouseEnabled = !isReady || price !== undefined;
    this.item.gray = state === 'locked';
    this.imgState.skin = STATE_SKINS[state] ?? '';
    this.price.visible = price !== undefined && state !== 'soldOut' && state !== 'done';
    if (price !== undefined) this.price.show(price, state === 'locked');
    this.imgSoldOut.visible = state === 'soldOut';
    RPMgr.setIcon(isReady, this);
  }
}
