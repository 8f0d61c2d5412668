import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { PointerEvent } from '#engine/Stage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_SHOW_COUNT_TYPE } from '#framework/enums/items';
import { eTalentPotentialType } from '#framework/enums/talents';
import type { Listens } from '#framework/facade/Bodies';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { ItemBox } from '#kit/item/ItemBox';
import { ask, open } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { TalentPotentialViewUI } from '#ui/talent/potential/TalentPotentialView';
import { RPTalentPath } from '../../RPTalentPath';
import { rules } from '../../rules';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentProxy } from '../../TalentProxy';
import { type TalentProficiencyRef, type TalentStarMapRef, TalentStarMapRefMgr } from '../../TalentRefs';
import { switchPartner } from '../switchPartner';
import { potentialGains } from './potentialGains';
import type { TalentPotentialStarTabItem } from './TalentPotentialStarTabItem';

/** A partner's potential: star after star on four maps, each of which makes her better. */
export class TalentPotentialView extends view(TalentPotentialViewUI, eOpenRefId.talent)<
  readonly [talent: number, opener?: string]
> {
  private id = 0;

  protected override listens(): Listens {
    return { [CmdCode.TalentProficiencyLevelUp]: this.celebrate, [CmdCode.ItemBc]: this.showCost };
  }

  private get talent(): TalentInfoVO {
    return TalentProxy.re.getTalentInfoVO(this.id)!;
  }
  /** The next star; none when all are lit. */
  private get next(): TalentProficiencyRef | undefined {
    return rules.point(this.talent.proficiencyLevel + 1) ?? undefined;
  }
  /** The map that has to be completed now, or the last one. */
  private get current(): number {
    return (this.next ?? rules.point(this.talent.proficiencyLevel))?.starMap ?? 1;
  }
  private isLocked = ({ unlockStar }: TalentStarMapRef): boolean => unlockStar > this.talent.star;

  protected override onInitUI(): void {
    const { ui } = this;
    switchPartner(
      ui,
      () => this.id,
      (id) => this.show(id),
      ({ talentRefId }) => TalentProxy.re.isPotentialAllowUpgrade(talentRefId),
    );
    ui.listStarTab.renderHandler = (cell: TalentPotentialStarTabItem, index: number) => {
      const row: TalentStarMapRef = ui.listStarTab.getItem(index)!;
      cell.setState(row.refId < this.current || !this.next, this.isLocked(row));
    };
    ui.listStarTab.mouseHandler = ({ type }: PointerEvent, index: number) => {
      if (type === 'click') this.choose(ui.listStarTab.getItem(index)!);
    };
    ui.listItem.renderHandler = (cell: ItemBox) => {
      cell.showCountType = eITEM_SHOW_COUNT_TYPE.consume;
    };
    ui.btnSearch.on('click', this, () => open(ui.btnSearch, 'TalentPotentialPreviewDialog', [this.id]));
    ui.btnLightUp.clickHandler = () => this.lightUp();
  }

  protected override updateUI(): void {
    this.show(this.args[0]);
  }

  private show(id: number): void {
    const { ui } = this;
    this.id = id;
    ui.lbName.text = this.talent.ref.name;
    ui.stars.setData(this.talent.star);
    RPMgr.setNode(ui.btnLightUp, RPTalentPath.talentOnBattleBasePotentialPath(id));
    this.showCurrent();
  }

  /** The map with the next star, or the last one that she may enter. */
  private showCurrent(): void {
    const { listStarTab, pbStarTab } = this.ui;
    const maps = TalentStarMapRefMgr.it.getAllRefs();
    const next = maps.findIndex(({ refId }) => refId === this.current);
    const at = Math.max(0, this.isLocked(maps[next]!) ? next - 1 : next);
    listStarTab.array = maps;
    pbStarTab.value = at / Math.max(1, maps.length - 1);
    this.draw(at);
  }

  private choose(map: TalentStarMapRef): void {
    if (this.isLocked(map)) this.tellLock(map);
    else if (map.refId > this.current) gameHooks.showTips(Language.t18);
    else this.draw(TalentStarMapRefMgr.it.getAllRefs().indexOf(map));
  }

  private tellLock({ unlockStar, name }: TalentStarMapRef): void {
    gameHooks.showTips(StringUtil.format(Language.y109, unlockStar, name));
  }

  private draw(index: number): void {
    const { ui, next } = this;
    const { proficiencyLevel: level } = this.talent;
    const map: TalentStarMapRef = ui.listStarTab.getItem(index)!;
    const nextMap = TalentStarMapRefMgr.it.getTalentStarMapRefById(this.current)!;
    ui.listStarTab.selectedIndex = index;
    ui.listStarTab.scrollTo(index);
    ui.viewStarMap.setStar(map.refId, level);
    ui.lbPoint.text = rules.point(level)?.name || map.name;
    ui.fontClipNum.text = map.addQualification ? StringUtil.format(Language.qualityGain, map.addQualification) : '';
    // What a closed map would bring is not yet within reach.
    ui.listEffect.array = potentialGains(level, next && !this.isLocked(nextMap) ? next.level : level);
    ui.boxBottom.visible = next !== undefined;
    ui.lbFull.visible = !next;
    ui.btnLightUp.label = next?.type === eTalentPotentialType.STAR ? Language.lightUp : Language.lightGreat;
    this.showCost();
  }

  private get cost(): ItemVO[] {
    const { next, talent } = this;
    return next ? rules.pointCost(talent.getData(), next).map(({ id, count }) => new ItemVO(id, count)) : [];
  }

  private showCost(): void {
    this.ui.listItem.array = this.cost;
  }

  private lightUp(): void {
    const { btnLightUp } = this.ui;
    const map = TalentStarMapRefMgr.it.getTalentStarMapRefById(this.current)!;
    if (this.isLocked(map)) this.tellLock(map);
    else if (ItemUtils.checkAndShowConsumeEnough(this.cost)) {
      ask(btnLightUp, () => TalentProxy.re.sendTalentProficiencyLevelUp(this.id));
    }
  }

  private celebrate(): void {
    this.showCurrent();
    this.ui.viewStarMap.shine(this.talent.proficiencyLevel);
  }
}
