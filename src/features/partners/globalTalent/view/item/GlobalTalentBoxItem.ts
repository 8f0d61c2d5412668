import { GlobalTalentBoxItemUI } from '#ui/globalTalent/item/GlobalTalentBoxItem';

/** Reward box of a friendship level, with the intimacy that it requires. */
export class GlobalTalentBoxItem extends GlobalTalentBoxItemUI {
  show(target: number, state: 'stranger' | 'open' | 'ready' | 'done'): void {
    this.boxLevel.visible = state !== 'stranger';
    this.boxLevel.gray = state === 'done';
    this.imgGift.visible = state === 'ready';
    this.imgChest.visible = state !== 'ready';
    this.lbIntimacy.text = target;
  }
}
