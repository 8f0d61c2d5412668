import type { PointerEvent } from '#engine/Stage';
import { host } from '#framework/config/host';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { CommonBuySelectDialog } from '#kit/dialog/CommonBuySelectDialog';
import { ADProxy } from '../ADProxy';
import { ADRewardRefMgr } from '../ADRewardRefMgr';

const { INJECTION_CARD, CUOSHANGMENGPIAO } = eCURRENCY_INITIAL_TYPE;

/** Rewarded videos that the player can watch instead of using an item. Maps item ids to video ids. */
const VIDEO_BY_ITEM: Readonly<Record<number, number>> = {
  [INJECTION_CARD]: ADProxy.ADInvestmentCount,
  [CUOSHANGMENGPIAO]: ADProxy.CUOSHANGMENGPIAO,
};

/** Offers ways to get more of an item. In a mini-game host, the player can also watch a rewarded video. */
export class CommonBuySelectAdDialog extends CommonBuySelectDialog {
  static override readonly NAME: string = 'CommonBuySelectAdDialog';

  private get videoId(): number {
    return VIDEO_BY_ITEM[this.args[0]] ?? 0;
  }

  protected override showBoxAd(): void {
    const { boxWatchAd, btnWatchAd, lblWatchAd } = this.ui;
    boxWatchAd.visible = host.isMiniGame;
    const hasAD = this.videoId > 0 && ADProxy.re.hasAD(this.videoId);
    lblWatchAd.text = hasAD ? Language.zz25 : Language.zz26;
    btnWatchAd.gray = !hasAD;
    btnWatchAd.clickHandler = (tap: PointerEvent) => this.watch(tap);
  }

  private watch(tap: PointerEvent): void {
    const { videoId: film } = this;
    if (!film) return;
    if (!ADProxy.re.canWatchAD(film)) {
      // Explain why no video can be watched: the cooldown is still running, or no video is left for today.
      gameHooks.showTips(ADProxy.re.hasAD(film) ? Language.languageAD.adNotReady : Language.zz27);
      return;
    }
    const seen = (): void => {
      const said = ADRewardRefMgr.it.getADRewardRefById(film)?.test;
      if (said) gameHooks.showTips(said);
      if (!this.ui.destroyed) this.showBoxAd();
    };
    void ADProxy.re.watchAD(film, seen, tap, false);
  }
}
