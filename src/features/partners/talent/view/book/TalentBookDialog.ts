import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Country } from '#framework/enums/talents';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { TalentBookDialogUI } from '#ui/talent/book/TalentBookDialog';
import { RPTalentPath } from '../../RPTalentPath';
import { TalentBookMgr, type TalentBookVO } from '../../TalentBookMgr';
import { TalentStarRefMgr } from '../../TalentRefs';
import { CardStrip } from './CardStrip';
import { TalentBookItem } from './TalentBookItem';

const COUNTRIES = [1, 2, 3, 4];
/**
 * When the dialog opens, it selects the first of these countries that has a badge. The last country is never selected
 * automatically.
 */
const AUTO_OPENED_COUNTRIES = COUNTRIES.slice(0, 3);

const isReady = (page: TalentBookVO): boolean => page.isCanActive() || page.isCanLevelUp();

/** Partner book, with a page for each partner. Upgrading a page strengthens all partners. */
export class TalentBookDialog extends view(TalentBookDialogUI, eOpenRefId.talentBook) {
  private country = 0;
  private strip!: CardStrip;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.TalentBookLevelUp]: () => this.choose(this.country),
      [NotifyName.TALENT_BOOK_ITEM_CLICK]: ({ page, raises }) => this.openPage(page, raises),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.strip = new CardStrip(ui.boxTalent, (index, isThere) => {
      ui.btnLeft.visible = index > 0;
      ui.btnRight.visible = index < this.pages.length - 1;
      if (isThere) this.isGuideReady = true;
    });
    ui.btnLeft.clickHandler = () => this.strip.center(this.strip.index - 1, true);
    ui.btnRight.clickHandler = () => this.strip.center(this.strip.index + 1, true);
    ui.btnPro.clickHandler = () => pushView(ui.btnPro, 'TalentBookAllProDialog');
    ui.btnImg.clickHandler = () => pushView(ui.btnImg, 'TalentBookImgView', this.country);
  }

  protected override updateUI(): void {
    const first = AUTO_OPENED_COUNTRIES.findIndex((country) => TalentBookMgr.ins().checkCountryRedPoint(country));
    bindTabs(this.ui.tab, COUNTRIES, {
      label: (country) => Country[country]!,
      badge: (country) => RPTalentPath.bookCountryTagPath(country),
      select: (country) => this.choose(country),
      first: Math.max(0, first),
    });
  }

  private get pages(): readonly TalentBookVO[] {
    return TalentBookMgr.ins().getTalentsOfCountry(this.country);
  }

  /** Shows the pages of a country's partners, and scrolls to the first page that can be upgraded. */
  private choose(country: number): void {
    const now = country === this.country ? this.strip.index : 0;
    this.country = country;
    const { pages } = this;
    this.strip.fill(
      pages.map((page) => new TalentBookItem(page)),
      now,
    );
    void AutoAssetMgr.it.clearExchanged();
    const ready = pages.findIndex(isReady);
    if (ready >= 0 && ready !== now) this.strip.center(ready, true);
  }

  private openPage(page: TalentBookVO, raises: boolean): void {
    if (this.strip.isDrag) return;
    const card = this.ui.boxTalent;
    const grows = TalentStarRefMgr.it.getTalentStarRefById(page.talentRefId, page.bookLevel + 1) !== null;
    if (!raises) pushView(card, 'TalentDetailedView', [page.talentRefId]);
    else pushView(card, grows ? 'TalentBookUpDialog' : 'TalentBookLookDialog', [page]);
  }
}
