import { ItemUtils } from '#data/item/ItemUtils';
import { getConstantRefValue } from '#data/ref/constants';
import { rows } from '#data/ref/rows';
import { goalClaims } from '#features/activities/activity/goalClaims';
import { ADProxy } from '#features/packs/ad/ADProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { ClaimRow } from '#kit/cell/ClaimRow';
import { BreathScript } from '#kit/script/BreathScript';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ADGodBlessMainUI } from '#ui/godBless/ADGodBlessMain';
import { ADGodBlessProxy } from '../ADGodBlessProxy';
import { adRef } from '../tables';

/** Rewarded videos: the player gets a gift for each video, and extra rewards for several videos on the same day. */
export class ADGodBlessMain extends view(ADGodBlessMainUI, eOpenRefId.ADGodBless) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.AdInfo, CmdCode.AdWatch, CmdCode.AdGetReward], this.updateUI);
  }

  protected override onInitUI(): void {
    const { btnWatch, item, list } = this.ui;
    item.setData(ItemUtils.design2itemList(getConstantRefValue('ADReward'))[0] ?? null);
    btnWatch.clickHandler = () => this.watch();
    // Animate the claim buttons. They are only visible in rows whose reward can be claimed.
    list.renderHandler = ({ btnTake }: ClaimRow) => btnTake.getScript(BreathScript);
    void ADGodBlessProxy.re.look();
  }

  protected override updateUI(): void {
    const { re } = ADGodBlessProxy;
    this.ui.lblTimer.text = `${re.count}/${re.most}`;
    this.ui.btnWatch.gray = re.count >= re.most;
    const steps = rows(adRef).map(({ count, reward }) => ({
      refId: count,
      goal: count,
      reward,
      label: StringUtil.format(Language.filmsSeen, count),
    }));
    this.ui.list.array = goalClaims(steps, { now: re.count, taken: re.taken, take: re.sendAdGetReward });
  }

  /** Plays a video, then requests its gift, even if the player has closed the dialog by then. */
  private async watch(): Promise<void> {
    const { re } = ADGodBlessProxy;
    if (re.count >= re.most) gameHooks.showTips(Language.m65);
    else if (await ADProxy.re.watchAD2()) await submit(this.ui.btnWatch, re.sendAdWatch);
  }
}
