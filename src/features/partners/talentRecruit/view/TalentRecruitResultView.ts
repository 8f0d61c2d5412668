import type { ItemVO } from '#data/item/ItemVO';
import { ease } from '#engine/ease';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { celebrate, celebrationLevel } from '#kit/reward/celebrate';
import { WishTreeCostType } from '#protocol/net';
import { TalentRecruitResultViewUI } from '#ui/talentRecruit/TalentRecruitResultView';
import { TalentRecruitProxy } from '../TalentRecruitProxy';

const POP_MS = 320;
const STEP_MS = 60;

/** Shows the prizes after the player has recruited once or ten times. */
export class TalentRecruitResultView extends view(TalentRecruitResultViewUI, eOpenRefId.talentRecruit)<
  readonly [type: number, kind: WishTreeCostType, fixed: readonly ItemVO[], won: readonly ItemVO[]]
> {
  protected override onInitUI(): void {
    this.ui.boxClick.on('click', this, this.destroy);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [, kind, [fixed], won] = this.args;
    const isTen = kind === WishTreeCostType.TenSummon;
    ui.boxTen.visible = isTen;
    ui.boxOne.visible = !isTen;
    const { item0, item1, item2, item3, item4, item5, item6, item7, item8, item9 } = ui;
    const places = isTen ? [item0, item1, item2, item3, item4, item5, item6, item7, item8, item9] : [ui.itemOne];
    for (const [place, cell] of places.entries()) {
      const item = won[place];
      cell.visible = item !== undefined;
      if (!item) continue;
      cell.setData(item.itemRefId, item.count, TalentRecruitProxy.re.isNewTalent(item.itemRefId));
      cell.sway.from({ scaleX: 0, scaleY: 0 }, POP_MS, ease.backOut, place * STEP_MS);
    }
    ui.boxFixItem.visible = fixed !== undefined;
    if (fixed) {
      ui.imgIcon.skin = fixed.getItemIcon();
      ui.lbFixItem.text = `${fixed.itemName} ×${fixed.getBriefCount()}`;
    }
    celebrate(ui, celebrationLevel(won));
  }
}
