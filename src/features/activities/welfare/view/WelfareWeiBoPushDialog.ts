/*
 * Shows an invitation with a button that opens the web page set for the current channel, and
 * announces by event when the dialog closes.
 */
import { GameConfig } from '#framework/config/GameConfig';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { tryOpenWebPage } from '#platform/sdk/embedPage';
import { WelfarePushDialogUI } from '#ui/welfare/WelfarePushDialog';

/** Invites the player to the game's social media page. */
export class WelfareWeiBoPushDialog extends view(WelfarePushDialogUI) {
  static override readonly NAME: string = 'WelfareWeiBoPushDialog';

  protected override onInitUI(): void {
    const { imgBg, listReward, imgGo } = this.ui;
    imgBg.skin = 'ui/welfare/push/wb_03.png';
    // The layout is shared with the subscription dialog, which does list rewards. This invitation
    // has none.
    listReward.visible = false;
    imgGo.clickHandler = () => {
      // The channel settings can be absent, so both they and the address have a default. If no
      // page could be opened, the player gets a tip instead.
      const { weiBoUrl = '' } = GameConfig.gameConfig().channelJsonConfigs ?? {};
      if (!tryOpenWebPage(weiBoUrl)) UIHelper.showTips(Language.y92);
    };
  }

  protected override finalClose(): void {
    // The name tells listeners which dialog was closed.
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, WelfareWeiBoPushDialog.NAME);
  }
}
