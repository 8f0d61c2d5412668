import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_SHOW_COUNT_TYPE } from '#framework/enums/items';
import { eTalentPotentialType } from '#framework/enums/talents';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { ItemBox } from '#kit/item/ItemBox';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { TalentPotentialViewUI } from '#ui/talent/potential/TalentPotentialView';
import { RPTalentPath } from '../../RPTalentPath';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentProxy } from '../../TalentProxy';
import { type TalentProficiencyRef, type TalentStarMapRef, TalentStarMapRefMgr } from '../../TalentRefs';
import * as rules from '../../TalentRules';
import { PartnerPage } from '../PartnerPage';
import { showStarMapGains, starMapGains } from './starMapGains';
import type { TalentPotentialStarTabItem } from './TalentPotentialStarTabItem';

/** Page with a partner's star maps. Each point that the player lights on a map raises the partner's attributes. */
export class TalentPotentialView extends view(TalentPotentialViewUI, eOpenRefId.talent, PartnerPage) {
  protected override listens(): EventHandlers {
    return { [CmdCode.TalentProficiencyLevelUp]: this.celebrate, [CmdCode.ItemBc]: this.showCost };
  }

  /** Next point to light on the star maps; undefined if all points are lit. */
  private get next(): TalentProficiencyRef | undefined {
    return rules.starMapPoint(this.talent.proficiencyLevel + 1) ?? undefined;
  }
  /** Id of the star map with the next point to light. If all points are lit, the id of the last map. */
  private get current(): number {
    return (this.next ?? rules.starMapPoint(this.talent.proficiencyLevel))?.starMap ?? 1;
  }
  private isLocked = ({ unlockStar }: TalentStarMapRef): boolean => unlockStar > this.talent.star;

  protected override onInitUI(): void {
    super.onInitUI();
    const { ui } = this;
    ui.listStarTab.renderHandler = (cell: TalentPotentialStarTabItem, index: number) => {
      const row = ui.listStarTab.getItem(index)!;
      cell.setState(row.refId < this.current || !this.next, this.isLocked(row));
    };
    ui.listStarTab.tapHandler = (star) => this.choose(star);
    ui.listItem.renderHandler = (cell: ItemBox) => {
      cell.showCountType = eITEM_SHOW_COUNT_TYPE.consume;
    };
    ui.btnSearch.clickHandler = () => pushView(ui.btnSearch, 'TalentPotentialPreviewDialog', [this.id]);
    ui.btnLightUp.clickHandler = () => this.lightUp();
  }

  protected override fits({ talentRefId }: TalentInfoVO): boolean {
    return TalentProxy.re.isPotentialAllowUpgrade(talentRefId);
  }

  protected override turned(): void {
    RPMgr.setNode(this.ui.btnLightUp, RPTalentPath.talentOnBattleBasePotentialPath(this.id));
  }

  protected override refresh(): void {
    super.refresh();
    this.showCurrent();
  }

  /** Shows the star map with the next point to light. If that map is locked, shows the map before. */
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
    const map = ui.listStarTab.getItem(index)!;
    const nextMap = TalentStarMapRefMgr.it.getTalentStarMapRefById(this.current)!;
    ui.listStarTab.selectedIndex = index;
    ui.listStarTab.scrollTo(index);
    ui.viewStarMap.setStar(map.refId, level);
    ui.lbPoint.text = rules.starMapPoint(level)?.name || map.name;
    ui.fontClipNum.text = map.addQualification ? StringUtil.format(Language.qualityGain, map.addQualification) : '';
    // Don't preview the next point's bonus while its map is locked.
    showStarMapGains(ui.listEffect, starMapGains(level, next && !this.isLocked(nextMap) ? next.level : level));
    ui.boxBottom.visible = next !== undefined;
    ui.lbFull.visible = !next;
    ui.btnLightUp.label = next?.type === eTalentPotentialType.STAR ? Language.lightUp : Language.lightGreat;
    this.showCost();
  }

  private get cost(): ItemVO[] {
    const { next, talent } = this;
    return next ? rules.starMapPointCost(talent.getData(), next).map(({ id, count }) => new ItemVO(id, count)) : [];
  }

  private showCost(): void {
    this.ui.listItem.array = this.cost;
  }

  private lightUp(): void {
    const { btnLightUp } = this.ui;
    const map = TalentStarMapRefMgr.it.getTalentStarMapRefById(this.current)!;
    if (this.isLocked(map)) this.tellLock(map);
    else if (ItemUtils.checkAndShowConsumeEnough(this.cost)) {
      void submit(btnLightUp, () => TalentProxy.re.sendTalentProficiencyLevelUp(this.id));
    }
  }

  private celebrate(): void {
    this.showCurrent();
    this.ui.viewStarMap.shine(this.talent.proficiencyLevel);
  }
}
