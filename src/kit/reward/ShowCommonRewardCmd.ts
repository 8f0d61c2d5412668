import type { ItemVO } from '#data/item/ItemVO';
import type { Command, Notification } from '#framework/facade/Notification';
import { UIHelper } from '../UIHelper';

/** Handles the notification `SHOW_COMMON_REWARD`: shows received items in the reward popup. */
export class ShowCommonRewardCmd implements Command {
  execute({ body }: Notification<readonly ItemVO[]>): void {
    UIHelper.showRewardView(body);
  }
}
