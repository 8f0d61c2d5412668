import { Markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { DressSuitDetailViewUI } from '#ui/dress/suit/DressSuitDetailView';
import { DressHelper } from '../../DressHelper';
import { ClothingSuitRefMgr } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';
import { suitSkillAt } from './suitSkill';

/** Shows a suit on the player's figure, and its skill at each stage. */
export class DressSuitDetailView extends view(DressSuitDetailViewUI)<readonly [suit: number, stage: number]> {
  private stage = 0;

  protected override onInitUI(): void {
    const { btnPrev, btnNext } = this.ui;
    btnPrev.clickHandler = () => this.browse(this.stage - 1);
    btnNext.clickHandler = () => this.browse(this.stage + 1);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [refId, stage] = this.args;
    const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(refId);
    if (!suit) return;
    ui.lblName.text = suit.name;
    DressUtil.setStarByCount(ui.star, suit.star);
    DressHelper.showDressed(this, ui.boxAvatar, suit.clothingRefIds);
    this.browse(stage);
  }

  private browse(stage: number): void {
    const { ui } = this;
    const [suit] = this.args;
    const last = Math.max(0, ClothingSuitRefMgr.it.getStageRefs(suit).length - 1);
    this.stage = Math.max(0, Math.min(last, stage));
    const skill = suitSkillAt(suit, this.stage);
    ui.btnPrev.visible = this.stage > 0;
    ui.btnNext.visible = this.stage < last;
    ui.lblStage.text = this.stage + Language.p908;
    ui.imgSkill.visible = skill !== '';
    ui.htmlSkill.html = Markup.ours(skill);
  }
}
