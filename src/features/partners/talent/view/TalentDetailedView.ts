import { qualityNameColours } from '#assets/art/tokens';
import { ItemVO } from '#data/item/ItemVO';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Country, TalentGrowingType } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { IconAttribute } from '#kit/cell/FactCard';
import { UIHelper } from '#kit/UIHelper';
import { TalentDetailedViewUI } from '#ui/talent/TalentDetailedView';
import { bondsOf } from '../StrengthRules';
import { type TalentRef, TalentRefMgr } from '../TalentRefs';
import { TalentUtil } from '../TalentUtil';
import { innateAttributes } from './facts';

const icon = PathUtil.getSystemIcon;

/** Details of any partner, even if the player doesn't have the partner yet. */
export class TalentDetailedView extends view(TalentDetailedViewUI, eOpenRefId.talent)<
  readonly [talent: number, source?: string]
> {
  protected override onInitUI(): void {
    const { ui } = this;
    ui.tab.selectHandler = (tab: number) => {
      ui.listFetters.visible = tab === 0;
      ui.listSkill.visible = tab === 1;
    };
    ui.boxGet.clickHandler = () => UIHelper.showItemGetWay(new ItemVO(this.args[0], 1));
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [id] = this.args;
    const row = TalentRefMgr.it.getTalentRefById(id);
    if (!row) return;
    ui.tab.selectedIndex = 0;
    ui.imgTalent.skin = PathUtil.getPaintingLargeBg(row);
    ui.lbName.text = row.name;
    ui.lbName.color = qualityNameColours[row.order] ?? ui.lbName.color;
    ui.lbDesc.text = row.desc;
    ui.lbType.text = `${TalentGrowingType[row.growingType] ?? ''} ${Language.p136}${row.qualification}`;
    ui.lbPower.text = StringUtil.format(Language.Lang.l19, MathUtil.brief(TalentUtil.getTalentAttributionVO(id)));
    ui.stars.visible = false;
    ui.listFact.array = factsOf(row);
    ui.listFetters.array = bondsOf(row);
    ui.listSkill.array = TalentUtil.getTalentSkill(id);
  }
}

function factsOf(row: TalentRef): IconAttribute[] {
  const { operate, atk, hp } = innateAttributes(row);
  return [
    { name: Language.p404, icon: icon('chart'), value: operate },
    { name: Language.p138, icon: icon('map'), value: Country[row.country] ?? '' },
    { name: Language.p142, icon: icon('chat'), value: atk },
    { name: Language.p143, icon: icon('tea'), value: hp },
  ];
}
