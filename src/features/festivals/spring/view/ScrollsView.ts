/*
 * Draws the scrolls and the reward for completing them all, and leads to the shop and the word
 * exchange. A tap on a reward either claims it through `claim` or previews it through
 * `togglePreview`, depending on the progress in the record. `previewed` remembers which reward is
 * on display, so that a second tap on it closes the preview.
 */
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
import {
  areAllScrollsClaimed,
  canClaimScroll,
  type FestivalScroll,
  isScrollClaimed,
  partBadgePath,
  scrollsFestivalPart,
} from '../festival';
import { SpringProxy, type SpringRecord } from '../SpringProxy';
import { isCollectingWords } from '../SpringRules';
import { showScrollTimes } from './scrollTimes';
import { toggleShine } from './toggleShine';

/**
 * Pictures of the overall reward before and after all scrolls are claimed.
 */
const [SHUT, SHINING] = ['ui/spring/cjhd_03.png', 'ui/spring/cjhd_03_1.png'];

/** Number of scrolls that fit in full size. If there are more, all are scaled down. */
const FULL_SIZE_SCROLLS = 5;

/** Shows the festival scrolls. Collecting all words of a scroll brings the player a piece of clothing. */
export class ScrollsView extends view(ScrollsViewUI, 0, ActivityRecordPage) {
  protected readonly records = SpringProxy.re.records;
  /** Id of the scroll whose reward is previewed; 0 for the reward for completing all scrolls, null for no preview. */
  private previewed: number | null = null;

  protected override begin(record: SpringRecord): void {
    const { imgExchange, imgShop } = this.ui;
    const scrolls = scrollsFestivalPart(record);
    showScrollTimes(this.ui, record);
    imgShop.clickHandler = () => pushView(imgShop, 'ScrollsShopView');
    imgExchange.clickHandler = () => {
      // Tested on each tap, since the time for collecting words can end while the view is open.
      const isOn = scrolls && isCollectingWords(record.activity, scrolls, TimerUtils.serverTime);
      if (isOn) pushView(imgExchange, 'ScrollsExchangeDialog');
      else UIHelper.showTips(Language.p181);
    };
    // Badge paths are built from the festival part, so there are none without it. The tap handlers
    // are set before this point and work in both cases: the exchange then shows the tip.
    if (!scrolls) return;
    RPMgr.setNode(imgShop, partBadgePath(scrolls, 'shop'));
    RPMgr.setNode(imgExchange, partBadgePath(scrolls, 'exchange'));
  }

  protected override show(record: SpringRecord): void {
    const { boxEffect, boxScrolls, imgReward, imgRewardDone } = this.ui;
    const { item1, item2, item3, item4, item5, item6, item7, item8 } = this.ui;
    const isWhole = areAllScrollsClaimed(record);
    const scrolls = sortRows(record.scrolls);
    // Up to 5 scrolls keep the scale 1, while 8 scrolls give 5 / 8 = 0.625. An empty list divides
    // by zero, but `Math.min` turns the infinite result into 1.
    boxScrolls.scale(Math.min(1, FULL_SIZE_SCROLLS / scrolls.length));
    // The layout has eight fixed places, filled in sorted order. Places without a scroll are
    // hidden.
    for (const [index, item] of [item1, item2, item3, item4, item5, item6, item7, item8].entries()) {
      const scroll = scrolls[index];
      item.visible = !!scroll;
      if (!scroll) continue;
      item.update(record, scroll);
      item.clickHandler = () => {
        // A complete scroll is claimed and an incomplete one is previewed. A tap on a scroll that
        // is already claimed does nothing.
        if (canClaimScroll(record, scroll)) this.claim(record, scroll.refId);
        else if (!isScrollClaimed(record, scroll)) this.togglePreview(scroll.refId, scroll.title, scroll.collectReward);
      };
    }
    imgReward.skin = isWhole ? SHINING : SHUT;
    imgRewardDone.visible = record.scrollsBigReward;
    toggleShine(boxEffect, isWhole);
    // The badge is on from the claim of the last scroll until the overall reward is taken.
    RPMgr.setIcon(isWhole && !record.scrollsBigReward, imgReward);
    imgReward.clickHandler = () => {
      if (record.scrollsBigReward) return;
      // Claiming without a scroll id asks for the overall reward. Until then, its preview comes
      // from the last config row, or is empty if there is none.
      if (areAllScrollsClaimed(record)) this.claim(record);
      else this.togglePreview(0, Language.springWhole, record.config.at(-1)?.collectAllReward ?? '');
    };
  }

  /**
   * Claims the reward of one scroll, or the overall reward if `refId` is left out.
   */
  private claim({ activity }: SpringRecord, refId?: FestivalScroll['refId']): void {
    void submit(this.ui.boxBody, () => SpringProxy.re.sendSpringFestivalScrollsReward(activity.activityId, refId));
  }

  /** Shows the preview of a reward, or hides it if it is already shown. */
  private togglePreview(refId: number, title: string, reward: string): void {
    const { lbHint, lbPreview, listItem } = this.ui;
    // 0 is a valid id here, so "no preview" must be tested against null and not by truthiness.
    // Tapping the overall reward twice takes the field from null to 0 and back to null; tapping a
    // scroll in between replaces the 0 by that scroll's id.
    this.previewed = this.previewed === refId ? null : refId;
    const isOn = this.previewed !== null;
    lbPreview.text = isOn ? title : '';
    listItem.array = isOn ? ItemUtils.design2itemList(reward) : [];
    listItem.visible = isOn;
    lbHint.visible = !isOn;
  }
}
