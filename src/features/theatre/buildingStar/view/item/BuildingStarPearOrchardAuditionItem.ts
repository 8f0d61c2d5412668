import { ItemUtils } from '#data/item/ItemUtils';
import { ClothingStageRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { confirmAction } from '#kit/view/ask';
import { pushView } from '#kit/view/tap';
import { BuildingStarPearOrchardAuditionItemUI } from '#ui/buildingStar/item/BuildingStarPearOrchardAuditionItem';
import { auditionForRole } from '../../auditionForRole';
import { BuildingStarProxy } from '../../BuildingStarProxy';
import { BuildingStarPlayDifficultyRefMgr, BuildingStarPlayRefMgr, type TroupeRole } from '../../BuildingStarRefs';
import { ZI_MING } from '../../BuildingStarRules';
import { baseRolePay, showRolePay } from '../pay';

const GREEN = '#57a74f';
const RED = '#ea4d49';
/** Background images of the roles, by difficulty. */
const STYLES: Readonly<Record<number, readonly [ribbon: string, sheet: string]>> = {
  1: ['ui/buildingStar/zxl_42.png', 'ui/buildingStar/zxl_43_2.png'],
  2: ['ui/buildingStar/zxl_41.png', 'ui/buildingStar/zxl_43_1.png'],
  3: ['ui/buildingStar/zxl_40.png', 'ui/buildingStar/zxl_43.png'],
};

/** Theatre role in the current audition, with its requirements and pay, and the player's rank. */
export class BuildingStarPearOrchardAuditionItem extends BuildingStarPearOrchardAuditionItemUI {
  setData(roleId: number): void {
    const role = BuildingStarPlayDifficultyRefMgr.it.getBuildingStarPlayDifficultyRef(roleId);
    const play = role && BuildingStarPlayRefMgr.it.getBuildingStarPlayRefById(role.type);
    if (!play) return;
    const [ribbon = '', sheet = ''] = STYLES[role.difficulty] ?? [];
    this.imgDifficulty.skin = ribbon;
    this.imgBg.skin = sheet;
    this.imgHead.skin = PathUtil.getBuildingStar(play.poster2);
    this.labName.text = play.name;
    this.labPosition.text = role.roleName;
    const stage = ClothingStageRefMgr.it.getClothingStageRefById(role.clothingStageRefId);
    this.listStyle.array = DressUtil.getStyleRefById(stage?.suggestStyleRefIds ?? '');
    this.labMinScore.text = `${role.minPassScore}`;
    this.labRankDesc.text = StringUtil.format(Language.x114, role.maxRank);
    showRolePay(this.listItem, baseRolePay(role), role);
    this.btnRank.clickHandler = () => {
      const auditionId = BuildingStarProxy.re.buildingStarMainVO.getAuditionId();
      if (auditionId !== undefined) pushView(this.btnRank, 'BuildingStarRankView', [auditionId, roleId]);
    };
    this.showStanding(role);
    this.showGate(role);
  }

  private showStanding({ refId, maxRank }: TroupeRole): void {
    const entry = BuildingStarProxy.re.buildingStarAuditionVO.getCmdBuildingStarPlayInfo(refId);
    const rank = entry?.myRank ?? 0;
    const hasTried = entry?.isAttend === true;
    this.labRank.text = rank > 0 ? StringUtil.format(Language.p508, rank) : Language.p174;
    this.labRank.color = rank > 0 ? GREEN : RED;
    this.imgSucLabel.visible = hasTried;
    this.imgSucLabel.skin = rank > 0 && rank <= maxRank ? 'ui/common/gg_210.png' : 'ui/common/gg_209.png';
    this.btnStartShow.skin = `ui/kit/small${hasTried ? 'Gold' : 'Coral'}.png`;
    this.labStartShow.text = hasTried ? Language.x65 : Language.x58;
    this.labStartShow.strokeColor = hasTried ? '#e2955c' : '#e36e65';
  }

  private showGate(role: TroupeRole): void {
    const popularity = ItemUtils.getResItemNum(ZI_MING);
    const isKnown = popularity >= role.needPopularity;
    this.labCondition.text = `${role.needPopularity}`;
    this.labData.text = MathUtil.brief(popularity);
    this.labData.color = isKnown ? GREEN : RED;
    this.btnStartShow.gray = !isKnown;
    this.btnStartShow.clickHandler = () => (isKnown ? this.start(role) : gameHooks.showTips(Language.x62));
  }

  private async start(role: TroupeRole): Promise<void> {
    const { buildingStarMainVO: season, buildingStarAuditionVO: known } = BuildingStarProxy.re;
    // Read the id before the player chooses an outfit, because the next audition may begin during that time.
    const auditionId = season.getAuditionId();
    if (auditionId === undefined) return;
    if (known.getLastRecord() && !(await confirmAction(Language.x64))) return;
    await auditionForRole(auditionId, role);
  }
}
