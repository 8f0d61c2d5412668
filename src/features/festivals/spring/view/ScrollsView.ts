import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { sortRows } from '#data/ref/rows';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { ScrollsViewUI } from '#ui/spring/ScrollsView';
import { areAllClaimed, badgeOf, isClaimed, isReady, type Scroll, scrollsIn } from '../festival';
import { type Spring, SpringProxy } from '../SpringProxy';
import { isCollecting } from '../SpringRules';
import { showScrollTimes } from './scrollTimes';
import { shine } from './shine';

const [SHUT, SHINING] = ['ui/spring/cjhd_03.png', 'ui/spring/cjhd_03_1.png'];

/** Number of scrolls that fit in full size. If there are more, all are scaled down. */
const IN_FULL = 5;

/** Scrolls of the festival. Each one brings a piece of clothing when the player has all its words. */
export class ScrollsView extends view(ScrollsViewUI, 0, ActivityRecordPage) {
  protected readonly records = SpringProxy.re.records;
  /** Id of the scroll whose reward is previewed; 0 for the reward of all scrolls, null for none. */
  private previewed: number | null = null;

  protected override begin(record: Spring): void {
    const { imgExchange, imgShop } = this.ui;
    const scrolls = scrollsIn(record);
    showScrollTimes(this.ui, record);
    imgShop.clickHandler = () => pushView(imgShop, 'ScrollsShopView');
    imgExchange.clickHandler = () => {
      const isOn = scrolls && isCollecting(record.activity, scrolls, TimerUtils.serverTime);
      if (isOn) pushView(imgExchange, 'ScrollsExchangeDialog');
      else UIHelper.showTips(Language.p181);
    };
    if (!scrolls) return;
    RPMgr.setNode(imgShop, badgeOf(scrolls, 'shop'));
    RPMgr.setNode(imgExchange, badgeOf(scrolls, 'exchange'));
  }

  protected override show(record: Spring): void {
    const { boxEffect, boxScrolls, imgReward, imgRewardDone } = this.ui;
    const { item1, item2, item3, item4, item5, item6, item7, item8 } = this.ui;
    const isWhole = areAllClaimed(record);
    const scrolls = sortRows(record.scrolls);
    boxScrolls.scale(Math.min(1, IN_FULL / scrolls.length));
    for (const [index, item] of [item1, item2, item3, item4, item5, item6, item7, item8].entries()) {
      const scroll = scrolls[index];
      item.visible = !!scroll;
      if (!scroll) continue;
      item.update(record, scroll);
      item.clickHandler = () => {
        if (isReady(record, scroll)) this.claim(record, scroll.refId);
        else if (!isClaimed(record, scroll)) this.preview(scroll.refId, scroll.title, scroll.collectReward);
      };
    }
    imgReward.skin = isWhole ? SHINING : SHUT;
    imgRewardDone.visible = record.scrollsBigReward;
    shine(boxEffect, isWhole);
    RPMgr.setIcon(isWhole && !record.scrollsBigReward, imgReward);
    imgReward.clickHandler = () => {
      if (record.scrollsBigReward) return;
      if (areAllClaimed(record)) this.claim(record);
      else this.preview(0, Language.springWhole, record.config.at(-1)?.collectAllReward ?? '');
    };
  }

  private claim({ activity }: Spring, refId?: Scroll['refId']): void {
    void submit(this.ui.boxBody, () => SpringProxy.re.sendSpringFestivalScrollsReward(activity.activityId, refId));
  }

  /** Shows a reward, or hides it if it is already shown. */
  private preview(refId: number, title: string, reward: string): void {
    const { lbHint, lbPreview, listItem } = this.ui;
    this.previewed = this.previewed === refId ? null : refId;
    const isOn = this.previewed !== null;
    lbPreview.text = isOn ? title : '';
    listItem.array = isOn ? ItemUtils.design2itemList(reward) : [];
    listItem.visible = isOn;
    lbHint.visible = !isOn;
  }
}
