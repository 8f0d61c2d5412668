import { ItemUtils } from '#data/item/ItemUtils';
import { GlazedPagodaRewardItemUI } from '#ui/glazedPagoda/item/GlazedPagodaRewardItem';
import { REWARD_HIGHLIGHT_MS } from '../../rollSteps';

/** Reward on a storey of the pagoda. */
export interface PagodaReward {
  readonly refId: number;
  readonly reward: string;
  readonly isWon: boolean;
}

const FLASH_MS = 800;

export class GlazedPagodaRewardItem extends GlazedPagodaRewardItemUI {
  set dataSource(shown: PagodaReward) {
    this.boxItem.setData(ItemUtils.design2itemList(shown.reward)[0]);
    this.boxItem.gray = shown.isWon;
    this.imgActive.visible = shown.isWon;
  }

  /** Highlights the reward for `ms` milliseconds. */
  showSelect(ms = REWARD_HIGHLIGHT_MS): void {
    this.itemSelectImg.visible = true;
    this.timer(ms, this.hideSelect);
  }
  private hideSelect(): void {
    this.itemSelectImg.visible = false;
  }

  /** Highlights the reward that was won. Calls `done` at the end of the animation. */
  showSlah(done: () => void): void {
    this.showSelect(FLASH_MS);
    this.itemSelectImg.sway.from({ scaleX: 1.3, scaleY: 1.3 }, FLASH_MS);
    this.timer(FLASH_MS, done);
  }
}
