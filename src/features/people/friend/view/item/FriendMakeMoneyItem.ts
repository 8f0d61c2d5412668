import { PlayerLevelRefMgr } from '#data/ref/tables/PlayerRefs';
import { BuildingRefMgr } from '#features/business/building/BuildingRefs';
import * as skills from '#features/partners/talent/SkillRules';
import type { ItemTalentBox } from '#features/partners/talent/view/item/ItemTalentBox';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { pushView } from '#kit/view/tap';
import type { CmdOtherIndustryVO } from '#protocol/net';
import { BuildingMakeMoneyItemUI } from '#ui/building/item/BuildingMakeMoneyItem';
import type { OtherPlayerShops } from '../../FriendProxy';

interface Visited {
  readonly shops: OtherPlayerShops;
  readonly shop: CmdOtherIndustryVO;
}

const POSITIONS = [0, 1, 2, 3];

/** List row for a shop of another player: income, partners, and a button to visit the shop. */
export class FriendMakeMoneyItem extends BuildingMakeMoneyItemUI {
  override $varName = 'FriendMakeMoneyItem';
  private visited: Visited | undefined;

  constructor() {
    super();
    this.listTalent.renderHandler = (box: ItemTalentBox, place: number) => {
      const partner = this.visited?.shop.talentInfo.find(({ index }) => index === place);
      box.setBaseTalentInfo(partner?.refId ?? 0, partner?.order ?? 0, partner ? '' : Language.p391);
    };
    this.btnGoto.clickHandler = () => {
      const { shops, shop } = this.visited!;
      pushView(this.btnGoto, 'IndustryViewOthers', [shops, shop.baseInfo!.refId]);
    };
  }

  set dataSource(visited: Visited) {
    this.visited = visited;
    const { baseInfo, workerNum, makeMoneySpeed, talentInfo } = visited.shop;
    const { refId = 0, level = 0 } = baseInfo ?? {};
    const ref = BuildingRefMgr.it.getBuildingRefById(refId);
    const isOpen = level > 0;
    const most = PlayerLevelRefMgr.it.getPlayerLevelRefById(visited.shops.playerLevel)?.maxWorkerNum ?? 0;
    const bonus = talentInfo.reduce(
      (sum, { refId: talentRefId, skillInfos }) => sum + skills.shopSkillBonus({ talentRefId, skillInfos }, refId),
      0,
    );
    this.imgBuilding.skin = ref ? PathUtil.getBuildingIcon(ref.imgBuilding) : '';
    this.imgBuilding.gray = !isOpen;
    this.lbName.text = isOpen ? (ref?.name ?? '') + StringUtil.format(Language.p37, level) : Language.p277;
    this.lbCondition.text = isOpen ? '' : (ref?.name ?? '');
    for (const part of [this.boxFacts, this.boxTalent, this.btnGoto]) part.visible = isOpen;
    this.lbAdd.text = MathUtil.brief(longToNumber(makeMoneySpeed));
    this.lbNum.text = `${workerNum}/${most}`;
    this.listTalent.array = POSITIONS;
    this.lbTalentAdd.text = `+${Math.floor(bonus / 100)}%`;
  }
}
