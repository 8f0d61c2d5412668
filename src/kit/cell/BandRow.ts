import type { ItemVO } from '#data/item/ItemVO';
import { BandRowUI } from '#ui/frame/bandRow';
import { type ClaimableReward, showClaim } from '../view/claim';

/** Rewards for a range of ranks. */
export interface RankRewards {
  /** Formatted ranks: "第 2-10 名". */
  readonly places: string;
  /** Text below the ranks, for example the player who holds this rank now. */
  readonly note?: string;
  readonly rewards: readonly ItemVO[];
  /** Adds a button to claim the rewards. */
  readonly claim?: Omit<ClaimableReward, 'rewards'>;
}

/** Number of rewards that are visible at once, without and with a claim button. The player can scroll to the others. */
const [ROOM, ROOM_BESIDE_BUTTON] = [4, 3];

/** List row that shows the rewards for a range of ranks. */
export class BandRow extends BandRowUI {
  set dataSource(band: RankRewards) {
    this.show(band);
  }

  show({ places, note = '', rewards, claim }: RankRewards): void {
    this.lbPlaces.text = places;
    this.lbNote.text = note;
    this.lbNote.visible = note !== '';
    this.boxTake.visible = claim !== undefined;
    this.listItem.repeatX = claim ? ROOM_BESIDE_BUTTON : ROOM;
    if (claim) showClaim(this, { ...claim, rewards });
    else this.listItem.array = rewards;
  }
}
