import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { BlessLotteryMainViewUI } from '#ui/blessLottery/BlessLotteryMainView';

/** Choice of three tubes of fortune sticks. Each tube brings extra income for a different kind of action. */
export class BlessLotteryMainView extends view(BlessLotteryMainViewUI, eOpenRefId.blessLottery) {
  protected override onInitUI(): void {
    const { box, btn1, btn2, btn3, lblLotteryTalk } = this.ui;
    lblLotteryTalk.text = Language.c74;
    for (const [i, button] of [btn1, btn2, btn3].entries()) {
      button.on('click', this, () => pushView(button, 'BlessLotteryView', { type: i + 1 }));
    }
    box.on('click', this, ({ target }) => {
      if (target === box) gameHooks.showTips(Language.c69);
    });
  }
}
