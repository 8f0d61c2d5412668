import { Markup } from '#engine/text/markup';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { ColorConsts, TalentNameOrderColor } from '#framework/enums/colours';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { TalentGooutItemUI } from '#ui/talent/item/TalentGooutItem';
import { TalentProxy } from '../../TalentProxy';
import { FettersSkillRefMgr, TalentRefMgr } from '../../TalentRefs';

/** Width of the list, measured in portraits. If there are more portraits, the list is scaled down to fit. */
const FULL_SIZE_COUNT = 4.4;

/** List cell for a bond, a bonus for owning certain partners together, with portraits of these partners. */
export class TalentGooutItem extends TalentGooutItemUI {
  set dataSource(bond: number) {
    this.setData(bond);
  }

  setData(bond: number): void {
    const row = FettersSkillRefMgr.it.getFettersSkillRefById(bond);
    if (!row) return;
    const isThere = (id: number): boolean => TalentProxy.re.getTalentInfoVO(id) !== null;
    const isActive = row.condition.every(isThere);
    this.lb1.text = row.name;
    this.html.html = Markup.ours(row.desc);
    this.lb2.text = isActive ? Language.Lang.j23 : Language.Lang.j24;
    this.lb2.color = isActive ? TalentNameOrderColor[1]! : ColorConsts.RED2;
    this.listTalent.renderHandler = (cell: { imgHead: Image; lbName: Label }, index: number) => {
      const talentId = row.condition[index]!;
      cell.imgHead.skin = PathUtil.getPaintingHeadBg({ talentId });
      cell.imgHead.gray = !isThere(talentId);
      cell.lbName.text = TalentRefMgr.it.getTalentRefById(talentId)?.name ?? '';
    };
    this.listTalent.scale(Math.min(1, FULL_SIZE_COUNT / row.condition.length)).array = [...row.condition];
  }
}
