import { RPMgr } from '#data/redpoint/RPMgr';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { GuildFeastDonateRewardDialogUI } from '#ui/guildFeast/GuildFeastDonateRewardDialog';
import { RPGuildFeastCtrl } from '../badges';
import { type DonateReward, GuildFeastRefMgr } from '../GuildFeastRefMgr';
import { donationRewardState, type GuildFeastDonateRewardItem } from './GuildFeastDonateRewardItem';

const rewardBadgePath = ({ refId }: DonateReward): string => RPGuildFeastCtrl.path('btnDonateReward', refId);

/** Rewards for the player's donations to the feast: claimable ones first, claimed ones last. */
export class GuildFeastDonateRewardDialog extends view(GuildFeastDonateRewardDialogUI) {
  protected override listens(): EventHandlers {
    const { GuildFeastInfo, GuildFeastTaskBc, GuildFeastDonate, GuildFeastDonateCount } = CmdCode;
    return onAny([GuildFeastInfo, GuildFeastTaskBc, GuildFeastDonate, GuildFeastDonateCount], this.updateUI);
  }

  protected override onInitUI(): void {
    this.ui.listReward.renderHandler = (cell: GuildFeastDonateRewardItem, index: number) => {
      const row = this.ui.listReward.array[index] as DonateReward;
      cell.setData(row);
      RPMgr.setNode(cell.btnReceive, rewardBadgePath(row));
    };
  }

  protected override updateUI(): void {
    this.unbind();
    const rows = GuildFeastRefMgr.it.getFeastDonateRefs();
    this.ui.listReward.array = rows.sort((a, b) => donationRewardState(a).order - donationRewardState(b).order);
  }

  protected override onClose(): void {
    this.unbind();
  }

  private unbind(): void {
    for (const row of GuildFeastRefMgr.it.getFeastDonateRefs()) RPMgr.removeNode(rewardBadgePath(row), false);
  }
}
