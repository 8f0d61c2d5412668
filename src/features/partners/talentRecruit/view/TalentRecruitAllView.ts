import { ItemVO } from '#data/item/ItemVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { bindTabs } from '#kit/view/bindTabs';
import { pushView } from '#kit/view/tap';
import { TalentRecruitAllViewUI } from '#ui/talentRecruit/TalentRecruitAllView';
import { TalentRecruitProxy } from '../TalentRecruitProxy';

const orderOf = (talent: number | undefined): number => TalentRefMgr.it.getTalentRefById(talent ?? 0)?.order ?? 0;
const isOwned = (talent: number): number => (TalentProxy.re.getTalentInfoVO(talent) ? 1 : 0);
const countOf = (token: number): number => new ItemVO(token).getBagCount();

/**
 * Partners that can be recruited, the rarest first. Within the same quality, partners that the player owns come first.
 */
const partners = (): number[] =>
  TalentRecruitProxy.re.getAllRecruitIds().sort((a, b) => orderOf(b) - orderOf(a) || isOwned(b) - isOwned(a));

function tokens(): number[] {
  const order = (token: number): number => orderOf(TalentUtil.getFragmentFindTalentRefId(token));
  const all = TalentRecruitProxy.re.getAllRecruitFragmentIds();
  return all.sort((a, b) => order(b) - order(a) || countOf(b) - countOf(a));
}

/** Lists all partners, and all tokens of partners, that players can win by recruiting. */
export class TalentRecruitAllView extends view(TalentRecruitAllViewUI, eOpenRefId.talentRecruit) {
  protected override onInitUI(): void {
    const { list, tab } = this.ui;
    list.tapHandler = (id, cell) => {
      if (new ItemVO(id).type === eITEM_TYPE.talent) pushView(cell, 'TalentRecruitPreviewView', [id]);
      else UIHelper.showItemGetWay(new ItemVO(id, countOf(id)));
    };
    const tabs = [
      [Language.p818, partners],
      [Language.xf50, tokens],
    ] as const;
    bindTabs(tab, tabs, {
      label: ([label]) => label,
      select([, all]) {
        list.array = all();
        list.scrollTo(0);
      },
    });
  }
}
