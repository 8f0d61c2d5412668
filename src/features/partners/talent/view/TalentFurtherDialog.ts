import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { enoughColour } from '#kit/look';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { TalentFurtherDialogUI } from '#ui/talent/TalentFurtherDialog';
import { RPTalentPath } from '../RPTalentPath';
import { TalentProxy } from '../TalentProxy';
import { TalentStarRefMgr } from '../TalentRefs';
import { PartnerPage } from './PartnerPage';
import { starGains } from './starGains';

const STEPS_PER_STAR = 5;

/** Upgrades a partner's stars. Five steps lead to the next star. */
export class TalentFurtherDialog extends view(TalentFurtherDialogUI, eOpenRefId.talent, PartnerPage) {
  protected override listens(): EventHandlers {
    return { [CmdCode.TalentStarUp]: this.refresh, [CmdCode.ItemBc]: this.showCost };
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { ui } = this;
    ui.btnHelp.clickHandler = () => pushView(ui.btnHelp, 'TalentStarAddDialog', this.id);
    ui.btnFurther.clickHandler = () => {
      if (!ItemUtils.checkAndShowConsumeEnough(this.talent.levelCost)) return;
      void submit(ui.btnFurther, () => TalentProxy.re.sendTalentStarUp(this.id));
    };
  }

  protected override turned(): void {
    RPMgr.setNode(this.ui.btnFurther, RPTalentPath.talentOnBattleStarPath(this.id));
  }

  protected override refresh(): void {
    super.refresh();
    const { ui } = this;
    const { starRef } = this.talent;
    if (!starRef) return;
    const isFull = TalentStarRefMgr.it.getTalentStarRef2ById(this.id, starRef.lv + 1) === null;
    ui.lbFull.text = isFull ? Language.kk20 : '';
    ui.listDesc.visible = !isFull;
    ui.btnFurther.visible = !isFull;
    ui.boxCost.visible = !isFull;
    ui.lbTip.visible = false;
    if (isFull) ui.boxStar.show(STEPS_PER_STAR);
    else this.choose(starRef.stage);
  }

  /**
   * Shows the attribute bonus of one of the five steps to the next star. The player can select any of them, but only
   * buy the next one.
   */
  private choose(point: number): void {
    const { ui, id, talent } = this;
    const { lv, stage } = talent.starRef!;
    const step = TalentStarRefMgr.it.getTalentStarRef2ById(id, lv - stage + point + 1);
    ui.boxStar.show(stage, point, (other) => this.choose(other));
    ui.listDesc.array = starGains(step?.effect ?? []);
    ui.btnFurther.visible = point === stage;
    ui.boxCost.visible = point === stage;
    ui.lbTip.visible = point > stage;
    this.showCost();
  }

  private showCost(): void {
    const { uiItem, labNum } = this.ui;
    const [cost] = ItemUtils.design2itemList(this.talent.levelCost);
    if (!cost) return;
    const owned = cost.getBagCount();
    uiItem.skin = cost.getItemIcon();
    labNum.text = StringUtil.format(Language.Lang.l17, MathUtil.brief(owned), MathUtil.brief(cost.count));
    labNum.color = enoughColour(owned, cost.count);
  }
}
