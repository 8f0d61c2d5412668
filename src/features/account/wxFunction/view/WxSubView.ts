import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { WxSubViewUI } from '#ui/wxFunction/WxSubView';
import { WxFunctionProxy, WxRewardType } from '../WxFunctionProxy';

interface Gift {
  readonly kind: WxRewardType;
  readonly tab: Button;
  readonly page: Node & { onInit(): void };
}

/** Shows the rewards for subscribing to the host's messages and for adding the game to the host or home screen. */
export class WxSubView extends view(WxSubViewUI, eOpenRefId.WxSubscribe) {
  private gifts: readonly Gift[] = [];

  protected override listens(): EventHandlers {
    return { [CmdCode.WxReward]: this.onReward };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.gifts = [
      { kind: WxRewardType.subscribe, tab: ui.btnSubscribe, page: ui.subscribeView },
      { kind: WxRewardType.addApplets, tab: ui.btnAddApplets, page: ui.addAppletsView },
      { kind: WxRewardType.addDesktop, tab: ui.btnAddDesktop, page: ui.addDesktopView },
    ];
    for (const gift of this.gifts) gift.tab.clickHandler = () => this.show(gift);
  }

  protected override updateUI(): void {
    const left = this.gifts.filter(({ kind }) => WxFunctionProxy.re.canHave(kind));
    for (const gift of this.gifts) gift.tab.visible = left.includes(gift);
    if (!left.some(({ page }) => page.visible)) this.show(left[0]);
  }

  /** Hides the tab of the claimed reward. Closes the view after the last reward. */
  private onReward(): void {
    if (this.gifts.some(({ kind }) => WxFunctionProxy.re.canHave(kind))) this.updateUI();
    else this.destroy();
  }

  private show(chosen: Gift | undefined): void {
    for (const { kind, tab, page } of this.gifts) {
      tab.selected = kind === chosen?.kind;
      page.visible = tab.selected;
      if (page.visible) page.onInit();
    }
  }
}
