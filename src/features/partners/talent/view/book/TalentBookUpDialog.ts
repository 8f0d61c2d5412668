import { colour, qualityNameColours } from '#assets/art/tokens';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { TalentBookUpDialogUI } from '#ui/talent/book/TalentBookUpDialog';
import type { TalentBookVO } from '../../TalentBookMgr';
import { TalentProxy } from '../../TalentProxy';
import { bookGains } from './bookGains';

/** Activates or upgrades a page of the partner book. Its level can't exceed the partner's stars. */
export class TalentBookUpDialog extends view(TalentBookUpDialogUI)<readonly [page: TalentBookVO]> {
  protected override updateUI(): void {
    const { ui } = this;
    const [page] = this.args;
    const next = page.next();
    ui.viewCur.setData(page);
    ui.viewNext.setData(next);
    ui.lbName.text = page.getTalentRef().name;
    ui.lbName.color = qualityNameColours[page.getOrder()] ?? colour.cream;
    ui.lbUp.text = page.isGrey() ? Language.p769 : StringUtil.format(Language.p771, next.bookLevel);
    ui.listPro.array = bookGains(page, next);
    ui.btnActive.disabled = !page.isCanActive() && !page.isCanLevelUp();
    ui.btnActive.label = page.isGrey() ? Language.p769 : Language.p770;
    ui.lbTip.text = this.reason;
    ui.btnActive.clickHandler = () => {
      void submit(ui.btnActive, () => TalentProxy.re.sendTalentBookLevelUp(page.talentRefId));
      this.destroy();
    };
  }

  /** Text about the reason why the page can't be upgraded now. Empty if the player can upgrade the page. */
  private get reason(): string {
    const [page] = this.args;
    if (page.isCanActive() || page.isCanLevelUp()) return '';
    return page.isHave ? Language.bookNeedsStar : Language.bookNeedsHer;
  }
}
