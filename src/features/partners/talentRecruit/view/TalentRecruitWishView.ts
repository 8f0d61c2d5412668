import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ITEM_QUALITY } from '#framework/enums/items';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { TalentRecruitWishViewUI } from '#ui/talentRecruit/TalentRecruitWishView';
import { TalentRecruitProxy } from '../TalentRecruitProxy';

const ORANGE_FRAME = 5;
const HOLD_MS = 500;

/** Lets the player put two partners on the wish list. The list is only saved when the player taps the OK button. */
export class TalentRecruitWishView extends view(TalentRecruitWishViewUI, eOpenRefId.talentRecruitWish) {
  private wishes: number[] = [];
  private wasHeld = false;

  protected override onInitUI(): void {
    const { ui } = this;
    ui.list.renderHandler = (cell: Node, index: number) => {
      cell.on('mousedown', this, this.press, [ui.list.getItem(index)]);
      for (const end of ['mouseup', 'mouseout', 'mousecancel']) cell.on(end, this, this.release);
    };
    ui.list.tapHandler = (talent) => {
      if (!this.wasHeld) this.addWish(talent);
    };
    for (const [place, head] of this.heads.entries()) {
      head.showIfRecruit().setQuality(ORANGE_FRAME);
      head.on('click', this, () => this.removeWish(place));
    }
    ui.btnOK.clickHandler = async () => {
      if (await submit(ui.btnOK, () => TalentRecruitProxy.re.requestWishListChange(this.wishes))) this.destroy();
    };
  }

  private get heads() {
    return [this.ui.viewWish0, this.ui.viewWish1];
  }

  protected override updateUI(): void {
    this.wishes = TalentRecruitProxy.re.getWishIds();
    this.ui.list.array = TalentRecruitProxy.re
      .partnersIn(TalentRecruitProxy.TypeTicket)
      .filter((id) => TalentRefMgr.it.getTalentRefById(id)?.order === ITEM_QUALITY.ORANGE);
    this.showWishes();
  }

  private showWishes(): void {
    for (const [place, head] of this.heads.entries()) head.setData(this.wishes[place]);
  }

  /** A tap adds the partner to the wish list, a long press opens the preview. */
  private press(talent: number): void {
    this.wasHeld = false;
    clock.once(HOLD_MS, this, this.preview, [talent]);
  }

  private release(): void {
    clock.clear(this, this.preview);
  }

  private preview(talent: number): void {
    this.wasHeld = true;
    pushView(this.ui.list, 'TalentRecruitPreviewView', [talent]);
  }

  private addWish(talent: number): void {
    const { isSelected, wishIdFull } = Language.languageTalentRecruit;
    const place = this.wishes.indexOf(0);
    if (this.wishes.includes(talent)) gameHooks.showTips(isSelected);
    else if (place < 0) gameHooks.showTips(wishIdFull);
    else {
      this.wishes[place] = talent;
      this.showWishes();
    }
  }

  private removeWish(place: number): void {
    const talent = this.wishes[place];
    if (!talent) return;
    if (TalentRecruitProxy.re.isRecruited(talent)) gameHooks.showTips(Language.languageTalentRecruit.isRecruited);
    else {
      this.wishes[place] = 0;
      this.showWishes();
    }
  }
}
