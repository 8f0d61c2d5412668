import type { ItemVO } from '#data/item/ItemVO';
import { BandRowUI } from '#ui/frame/bandRow';
import { type Claim, showClaim } from '../view/claim';

/** What some places of a board win. */
export interface Band {
  /** "第 2-10 名" */
  readonly places: string;
  /** Who holds them now, or what else there is to say. */
  readonly note?: string;
  readonly rewards: readonly ItemVO[];
  /** Without it, the row only tells. */
  readonly claim?: Omit<Claim, 'rewards'>;
}

/** So many rewards have room beside the places, and beside the button; she moves them to see more. */
const [ROOM, ROOM_BESIDE_BUTTON] = [4, 3];

export class BandRow extends BandRowUI {
  set dataSource(band: Band) {
    this.show(band);
  }

  show({ places, note = '', rewards, claim }: Band): void {
    this.lbPlaces.text = places;
    this.lbNote.text = note;
    this.lbNote.visible = note !== '';
    this.boxTake.visible = claim !== undefined;
    this.listItem.repeatX = claim ? ROOM_BESIDE_BUTTON : ROOM;
    if (claim) showClaim(this, { ...claim, rewards });
    else this.listItem.array = rewards;
  }
}
