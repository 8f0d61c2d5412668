import { RPMgr } from '#data/redpoint/RPMgr';
import { onActivityChange } from '#features/activities/activity/view/bindActivity';
import { Hour } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { BaseActivitySubMediator } from '#kit/activity/BaseActivitySubMediator';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { DyLimitBuyGiftViewUI } from '#ui/limitBuyGift/DyLimitBuyGiftView';
import { DyLimitBuyGiftProxy } from '../DyLimitBuyGiftProxy';
import type { DyLimitBuyGiftVO } from '../DyLimitBuyGiftVO';
import { GiftPage, startOfNextMonth } from '../LimitBuyGiftRules';
import { createGiftPack } from './createGiftPack';

const PAGES = [
  { page: GiftPage.limited, label: 'y103', picture: 'ui/dynamicActivity/charge/limited.png' },
  { page: GiftPage.monthly, label: 'y104', picture: 'ui/dynamicActivity/charge/monthly.png' },
  { page: GiftPage.diamonds, label: 'm10', picture: 'ui/dynamicActivity/charge/diamonds.png' },
] as const;

/** Sells packs with a purchase limit, on three tab pages. */
export class DyLimitBuyGiftView extends view(DyLimitBuyGiftViewUI, eOpenRefId.dyLimitBuyGift, BaseActivitySubMediator)<
  string | undefined
> {
  private activityId = '';
  private selectIndex = GiftPage.limited;

  protected override getActivityId(): string {
    return this.activityId;
  }

  protected override getActivityType(): CmdEnumActivityType {
    return CmdEnumActivityType.LimitBuyGiftActivity;
  }

  private get record(): DyLimitBuyGiftVO | undefined {
    return DyLimitBuyGiftProxy.re.getDyLimitBuyGiftVO(this.activityId);
  }

  protected override listens(): EventHandlers {
    return { ...onActivityChange(this.updateUI), [CmdCode.ProductInfo]: this.updateUI };
  }

  protected override onInitUI(): void {
    const { re } = DyLimitBuyGiftProxy;
    this.activityId = this.args || (re.findFirstOpenActivity()?.activityId ?? '');
    if (!this.record) {
      gameHooks.showTips(Language.p510);
      this.destroy();
      return;
    }
    bindTabs(this.ui.tabPage, PAGES, {
      label: ({ label }) => Language[label],
      select: ({ page }) => this.select(page),
    });
    void re.requestLimitBuyGiftActivityInfo(this.activityId);
  }

  private select(page: GiftPage): void {
    const { ui, record } = this;
    if (!record) return;
    const { label, picture } = PAGES[page];
    this.selectIndex = page;
    ui.imgTitle.skin = picture;
    ui.lbTitle.text = Language[label];
    this.updateUI();
    ui.listGift.scrollTo(0);
  }

  protected override updateUI(): void {
    const { ui, record, selectIndex } = this;
    if (!record) return;
    // The monthly page counts down to the reset of the purchase limits, unless the activity ends earlier.
    ui.timeLine.until(selectIndex === GiftPage.monthly ? Math.min(record.endTime, monthEnd()) : record.endTime);
    for (const [page, item] of ui.tabPage.items.entries()) RPMgr.setIcon(record.hasRPByTab(page), item);
    const { closed } = record.activity;
    ui.listGift.array = record
      .getGifts(selectIndex)
      .map((gift) => ({ ...createGiftPack(gift, record), ...(closed && { locked: closed }) }));
  }
}

const monthEnd = (): number => startOfNextMonth(TimerUtils.serverDate()).getTime() - TimerUtils.timezone * Hour;
