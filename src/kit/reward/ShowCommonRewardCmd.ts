import type { ItemVO } from '#data/item/ItemVO';
import type { Command, Notification } from '#framework/facade/Notification';
import { UIHelper } from '../UIHelper';

/** Shows what a notification brings. */
export class ShowCommonRewardCmd implements Command {
  execute({ body }: Notification<readonly ItemVO[]>): void {
    UIHelper.showRewardView(body);
  }
}
