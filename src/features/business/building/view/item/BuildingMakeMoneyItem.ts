import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { FightUtil } from '#features/partners/fight/FightUtil';
import type { ItemTalentBox } from '#features/partners/talent/view/item/ItemTalentBox';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { EFnId } from '#framework/enums/EFnId';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { pushView } from '#kit/view/tap';
import { BuildingMakeMoneyItemUI } from '#ui/building/item/BuildingMakeMoneyItem';
import { BuildingUtil } from '../../BuildingUtil';
import type { IndustryInfoVO } from '../../IndustryInfoVO';
import { bindPartnerPosition } from '../bindPartnerPosition';
import { formatIncome } from '../parts';

/** Row in the list of shops: income, workers and partners, with a button that opens the shop. */
export class BuildingMakeMoneyItem extends BuildingMakeMoneyItemUI {
  private shop: IndustryInfoVO | undefined;

  constructor() {
    super();
    this.listTalent.renderHandler = (box: ItemTalentBox, index: number) => {
      bindPartnerPosition(box, this.shop!.industryRefId, index);
      box.setMakeMoney(this.listTalent.getItem(index));
    };
    for (const control of [this.imgBuilding, this.btnGoto]) control.on('click', this, this.goto, [control]);
  }

  set dataSource(shop: IndustryInfoVO) {
    this.shop = shop;
    const { ref, level } = shop.buildBaseInfoVO;
    const { isOpen } = shop;
    this.imgBuilding.skin = PathUtil.getBuildingIcon(ref!.imgBuilding);
    this.imgBuilding.gray = !isOpen;
    this.lbName.text = isOpen ? ref!.name + StringUtil.format(Language.p37, level) : Language.p277;
    this.lbCondition.text = isOpen ? '' : `${ref!.name}：${ref!.taskDesc}`;
    this.boxFacts.visible = isOpen;
    this.boxTalent.visible = isOpen;
    this.lbAdd.text = formatIncome(isOpen ? FightUtil.getBuildingDollarProfit(shop.industryRefId) : 0);
    this.lbNum.text = `${shop.workerNum}/${GlobalData.player.playerLevelRef?.maxWorkerNum ?? 0}`;
    this.listTalent.array = shop.talentInfo;
    this.lbTalentAdd.text = `+${Math.floor(BuildingUtil.skillAddALLNum(shop.industryRefId) / 100)}%`;
  }

  private goto(control: Node): void {
    const { shop } = this;
    if (!shop || !OpenMgr.checkTipsOpen(EFnId.industry)) return;
    pushView(control, shop.isOpen ? 'IndustryMain' : 'BuildingBuildlDialog', [
      shop.industryRefId,
      'BuildingMakeMoneyDialog',
    ]);
  }
}
