import { GlobalData } from '#data/player/GlobalData';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { IdentityInteractInfoDialogUI } from '#ui/identity/IdentityInteractInfoDialog';
import { IdentityProxy } from '../IdentityProxy';

/** Values of `type` for `sendPrankQuery`, by tab: pranks, flowers. */
const TYPES = [2, 1];

/** Lists the pranks and flowers that the player received. */
export class IdentityInteractInfoDialog extends view(IdentityInteractInfoDialogUI) {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.PrankQuery]: ({ history }) => {
        this.ui.listInfo.array = history;
      },
      // Refresh the list when the player is pranked or receives a flower.
      [CmdCode.PlayerPrankBc]: ({ prank }) => {
        if (prank?.targetId === GlobalData.player.playerId) void this.query();
      },
      [CmdCode.BuildingFlowerSendBc]: () => void this.query(),
    };
  }

  protected override onInitUI(): void {
    const { boxNone, listInfo, tab } = this.ui;
    tab.labels = [Language.kk14, Language.kk15].join(',');
    tab.selectHandler = (index: number) => {
      listInfo.array = [];
      boxNone.visible = false;
      void submit(tab.items[index]!, () => this.query());
    };
    tab.selectedIndex = 0;
  }

  private query(): Promise<unknown> {
    return IdentityProxy.re.sendPrankQuery(TYPES[this.ui.tab.selectedIndex]!);
  }
}
