import { qualityNameColours } from '#assets/art/tokens';
import { rowAttributes } from '#features/partners/fight/AttributeRules';
import * as strength from '#features/partners/talent/StrengthRules';
import { type TalentRef, TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { innateAttributes } from '#features/partners/talent/view/facts';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Country, TalentGrowingType } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import type { IconAttribute } from '#kit/cell/FactCard';
import { TalentRecruitPreviewViewUI } from '#ui/talentRecruit/TalentRecruitPreviewView';

const icon = (name: string): string => `ui/kit/icon/${name}.png`;

/** Shows a partner that can be recruited, with the attributes of a new partner. */
export class TalentRecruitPreviewView extends view(TalentRecruitPreviewViewUI, eOpenRefId.talentRecruit)<
  readonly [talent: number]
> {
  protected override updateUI(): void {
    const { ui } = this;
    const row = TalentRefMgr.it.getTalentRefById(this.args[0]);
    if (!row) return;
    ui.img.skin = PathUtil.getPaintingLargeBg(row);
    ui.txtName.text = row.name;
    ui.txtName.color = qualityNameColours[row.order] ?? ui.txtName.color;
    ui.listFact.array = initialFacts(row);
  }
}

/** Power of a new partner, without skills. */
const initialPower = (row: TalentRef): number =>
  strength.power({}, new Map(rowAttributes(row).map(([type = 0, value = 0]) => [type, value])));

function initialFacts(row: TalentRef): IconAttribute[] {
  const { operate, atk, hp } = innateAttributes(row);
  return [
    { name: Language.p411, icon: icon('power'), value: MathUtil.brief(initialPower(row)) },
    { name: Language.p404, icon: icon('chart'), value: operate },
    { name: Language.p405, icon: icon('chat'), value: atk },
    { name: Language.p406, icon: icon('tea'), value: hp },
    { name: Language.p138, icon: icon('map'), value: Country[row.country] ?? '' },
    { name: Language.p139, icon: icon('star'), value: TalentGrowingType[row.growingType] ?? '' },
  ];
}
