/*
 * Lists the rewards from one of two histories in the festival record, chosen by tab. `begin` sets
 * up the tabs and requests the history from the server; `show` fills the list from whatever the
 * record holds at that moment.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { RedPackBoxDialogUI } from '#ui/spring/RedPackBoxDialog';
import { SpringProxy, type SpringRecord } from '../SpringProxy';

/** History of the rewards that the player got from daily red packets and from red packet rains. */
export class RedPackBoxDialog extends view(RedPackBoxDialogUI, 0, ActivityRecordPage) {
  protected readonly records = SpringProxy.re.records;
  /**
   * Doubles as the name of the record's field that `show` reads, so a new tab needs a matching
   * field.
   */
  private kind: 'redPackReward' | 'redPackRainReward' = 'redPackReward';

  protected override begin({ activity }: SpringRecord): void {
    const kinds = [
      { label: Language.w245, kind: 'redPackReward' },
      { label: Language.w246, kind: 'redPackRainReward' },
    ] as const;
    bindTabs(this.ui.tab, kinds, {
      label: ({ label }) => label,
      select: ({ kind }) => {
        // Set before the update, which would otherwise draw the previous tab's rewards.
        this.kind = kind;
        this.updateUI();
      },
    });
    void SpringProxy.re.sendSpringFestivalRedPackHistory(activity.activityId);
  }

  protected override show(record: SpringRecord): void {
    this.ui.list.array = ItemUtils.server2itemList(record[this.kind]);
  }
}
