import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { CmdArenaFastChallengeRspMsg } from '#protocol/net';
import { ArenaFastRewardDialogUI } from '#ui/arena/ArenaFastRewardDialog';
import { arenaTicketCount, startFastArenaChallenges } from '../tickets';
import type { ArenaFastRewardItem, ChallengeRewards } from './item/ArenaFastRewardItem';

const SCROLL_MS = 500;
const VISIBLE_ROWS = 2;

/** Shows the rewards of several fast challenges: a row for each challenge, and a row with the total. */
export class ArenaFastRewardDialog extends view(ArenaFastRewardDialogUI, eOpenRefId.arena)<
  readonly [answer: CmdArenaFastChallengeRspMsg]
> {
  protected override onInitUI(): void {
    const { btnOK, btnFast, listReward } = this.ui;
    listReward.renderHandler = (row: ArenaFastRewardItem, index: number) => {
      const { items, title }: ChallengeRewards = listReward.getItem(index);
      row.setData(items, index, title);
    };
    btnOK.clickHandler = () => this.destroy();
    btnFast.on('click', this, (tap) => {
      startFastArenaChallenges(tap, this.args[0].playerId);
      this.destroy();
    });
  }

  protected override updateUI(): void {
    const { ui } = this;
    const fights = this.args[0].reward.map(({ reward }) => ItemUtils.server2itemList(reward));
    const all: ItemVO[] = [];
    for (const items of fights) ItemUtils.addItem(all, items);
    const rows: ChallengeRewards[] = [...fights.map((items) => ({ items })), { items: all, title: Language.p236 }];
    ui.lbCount.text = `${fights.length}`;
    ui.lbLastCount.text = `${arenaTicketCount()}`;
    ui.listReward.array = rows;
    if (rows.length > VISIBLE_ROWS) ui.listReward.tweenTo(fights.length - 1, SCROLL_MS);
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, 'ArenaFastRewardDialog');
  }
}
