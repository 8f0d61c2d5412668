import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { banquetBadges } from '#features/festivals/banquet/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { MainCityRollingWidgetUI } from '#ui/mainCity/item/MainCityRollingWidget';
import type { MainCityRollingVO } from '../../MainCityRollingVO';

const PAGE_MS = 5000;
const PAGE_WIDTH = 258;
const DOT_WIDTH = 24;
const CONTESTS = [eOpenRefId.kfChallengeRank, eOpenRefId.dyRankActivity] as const;

/** Banner of the main city with a page for each running contest. Turns pages every 5 seconds and by swiping. */
export class MainCityRollingWidget extends MainCityRollingWidgetUI {
  constructor() {
    super();
    this.visible = false;
    this.listSelect.selectHandler = (page: number) => this.showPage(page);
    this.listData.scrollBar.on('end', this, this.snapToPage);
    this.timerLoop(1000, this.updateBadge);
  }

  get length(): number {
    return this.listData.length;
  }

  /** Replaces the pages and shows the first one. */
  set setRollingData(pages: readonly MainCityRollingVO[]) {
    this.listData.array = pages;
    this.listData.scrollTo(0);
    this.listSelect.width = pages.length * DOT_WIDTH;
    this.listSelect.array = pages;
    this.visible = pages.length > 0;
    this.listSelect.visible = pages.length > 1;
    this.clearTimer(this.showNextPage);
    this.listSelect.selectedIndex = -1;
    if (pages.length > 0) this.listSelect.selectedIndex = 0;
    this.updateBadge();
  }

  private showNextPage(): void {
    this.listSelect.selectedIndex = (this.listSelect.selectedIndex + 1) % this.length;
  }

  private showPage(page: number): void {
    if (page < 0) return;
    this.listData.tweenTo(page);
    this.clearTimer(this.showNextPage);
    if (this.length > 1) this.timerLoop(PAGE_MS, this.showNextPage);
  }

  /** When a swipe ends between two pages, scrolls on to the page in the direction of the swipe. */
  private snapToPage(): void {
    const at = this.listData.scrollBar.value;
    const page = Math.floor(at / PAGE_WIDTH);
    const shown = this.listSelect.selectedIndex;
    if (page !== shown) this.listSelect.selectedIndex = page;
    else if (at % PAGE_WIDTH !== 0 && page + 1 < this.length) this.listSelect.selectedIndex = page + 1;
  }

  private updateBadge(): void {
    const paths = [...CONTESTS.map(RPPathMgr.prePath), banquetBadges.path()];
    this.imgRp.visible = paths.some(RPMgr.isShow);
  }
}
