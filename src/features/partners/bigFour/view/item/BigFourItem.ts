import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { WelfareProxy } from '#features/activities/welfare/WelfareProxy';
import { Country } from '#framework/enums/talents';
import { PathUtil } from '#framework/util/PathUtil';
import type { SkillIcon } from '#kit/cell/SkillIcon';
import { showOwnedOfNeeded } from '#kit/look';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { BigFourItemUI } from '#ui/bigFour/item/BigFourItem';
import type { BigFourItemVO } from '../../BigFourItemVO';

/** List entry of a partner that the player can get in exchange for tokens, with skills and price. */
export class BigFourItem extends BigFourItemUI {
  private vo: BigFourItemVO | undefined;

  constructor() {
    super();
    const { btnExchange, boxCostItem, img, listSkill } = this;
    btnExchange.clickHandler = () => this.exchange();
    boxCostItem.on('click', this, () => this.vo && UIHelper.showItemGetWay(this.vo.cost));
    img.on('click', this, () => this.vo && pushView(img, 'TalentDetailedView', [this.vo.talent.talentId]));
    listSkill.renderHandler = (cell: SkillIcon, index: number) => {
      const skill = this.vo?.getSkills()[index]?.getTalentSkillVORef();
      if (!skill) return;
      cell.show(skill.icon);
      cell.clickHandler = () => pushView(cell, 'BigFourSkillDescDialog', skill);
    };
  }

  set dataSource(vo: BigFourItemVO) {
    this.vo = vo;
    this.update();
  }

  update(): void {
    const { vo } = this;
    if (!vo) return;
    const { talent, cost } = vo;
    const [name = '', more] = talent.name.split('·');
    const [city = '', city1 = ''] = Country[talent.country] ?? '';
    this.img.skin = pictureOf(vo);
    this.lbName.text = name;
    this.lblPoint.text = more === undefined ? '' : '·';
    this.lbName1.text = more ?? '';
    this.lbCity.text = city;
    this.lbCity1.text = city1;
    this.lbDesc.text = talent.desc;
    this.listSkill.array = vo.getSkills();
    this.imgCostItem.skin = cost.getItemIcon();
    showOwnedOfNeeded(this.playerItem, cost.getBagCount(), cost.count);
    RPMgr.setIcon(vo.isCostEnough(), this.btnExchange);
  }

  private exchange(): void {
    const { btnExchange, vo } = this;
    if (!vo) return;
    const { refId, cost } = vo.getBigFourTalentExchangeRef();
    if (ItemUtils.checkAndShowConsumeEnough(cost))
      void submit(btnExchange, () => WelfareProxy.re.sendBigFourTalentExchange(refId));
  }
}

/** Picture of the partner. The design table can replace it: `img` is a picture's number or full path. */
function pictureOf({ talent, getBigFourTalentExchangeRef }: BigFourItemVO): string {
  const { img } = getBigFourTalentExchangeRef();
  return img.includes('/') ? img : PathUtil.getPaintingLargeBase(Number(img) || talent.talentId);
}
