import { Markup } from '#engine/text/markup';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { BlessLotteryResultViewUI } from '#ui/blessLottery/BlessLotteryResultView';
import { BlessLotteryProxy } from '../BlessLotteryProxy';

/** Result of today's fortune: first the reward and the blessing, then the fortune's text on a second page. */
export class BlessLotteryResultView extends view(BlessLotteryResultViewUI, eOpenRefId.blessLottery) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.BlessLotteryInfo, CmdCode.BlessLotteryActiveBc], this.updateUI);
  }

  protected override onInitUI(): void {
    const { boxAward, imgBtn } = this.ui;
    this.showAward(true);
    imgBtn.clickHandler = () => this.showAward(!boxAward.visible);
    void BlessLotteryProxy.re.sendBlessLotteryInfo();
  }

  private showAward(toAward: boolean): void {
    const { boxAward, boxLottery, imgBtn } = this.ui;
    boxAward.visible = toAward;
    boxLottery.visible = !toAward;
    imgBtn.label = toAward ? Language.readFortune : Language.seeBlessing;
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { buff, fortune, rewards, usesLeft } = BlessLotteryProxy.re;
    // Close the view when a new day begins: yesterday's fortune is no longer valid.
    if (!fortune) {
      this.destroy();
      return;
    }
    const { dayCn, monthCn } = TimerUtils.curLunar;
    ui.imgTitle.skin = `ui/blessLottery/qfys_txt_0${fortune.resultType}.png`;
    ui.lblLeft.text = monthCn + dayCn;
    ui.lblRight.text = fortune.title;
    ui.lblMin.text = fortune.typeName;
    ui.lblDesc.text = fortune.name;
    ui.lblLotteryDesc.text = fortune.desc;
    ui.listReward.array = buff ? rewards : [];
    ui.lblBuffName.text = buff ? Language.c73 + buff.name : '';
    ui.lblBuffDesc.html = Markup.ours(buff ? StringUtil.format(buff.desc, buff.dayTimes) : '');
    ui.lblTimes.text = buff ? StringUtil.format(Language.c70, `${usesLeft}/${buff.dayTimes}`) : '';
  }

  protected override onClose(): void {
    const { re } = BlessLotteryProxy;
    if (!re.fortune) return;
    if (!re.isRead) UIHelper.showTipsItemRewards(re.rewards);
    void re.markRead();
  }
}
