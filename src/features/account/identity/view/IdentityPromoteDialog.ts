import { PlayerLevelRefMgr } from '#data/ref/tables/PlayerRefs';
import { EFnId } from '#framework/enums/EFnId';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { TipsManager } from '#kit/tips/TipsManager';
import { IdentityPromoteDialogUI } from '#ui/identity/IdentityPromoteDialog';
import { IdentityUtil } from '../IdentityUtil';
import type { IdentityGradingCountItem } from './item/IdentityGradingCountItem';
import { NewFunctionItem } from './item/NewFunctionItem';

/** Congratulates the player on a new level, and lists the game features that the level unlocks. */
export class IdentityPromoteDialog extends view(IdentityPromoteDialogUI, EFnId.player)<
  readonly [old: number, now: number]
> {
  protected override updateUI(): void {
    const { lbTitle, lbOld, lbNew, listAttr, boxMore, lbMore, listMore, btnOK } = this.ui;
    const [old, now] = this.args;
    const row = (name: string, column: 'maxTalentLevel' | 'maxWorkerNum') => {
      const [before, after] = IdentityUtil.getLevelInformationCount(old, now, column);
      return { name, countOne: `${before} →`, countTwo: String(after) };
    };
    // Collect the game features of all new levels: the player may have gained several levels at once.
    const opened = PlayerLevelRefMgr.it
      .getPlayerLevelRefList()
      .filter(({ level }) => old < level && level <= now)
      .flatMap(({ obtainMethod }) => obtainMethod ?? [])
      .filter((way) => GetWayMgr.it.leads(Number(way)));
    lbTitle.text = Language.newLevel;
    lbOld.text = `Lv.${old}`;
    lbNew.text = `Lv.${now}`;
    listAttr.renderHandler = (row: IdentityGradingCountItem, index: number) => row.enter(index);
    listAttr.array = [row(Language.p125, 'maxTalentLevel'), row(Language.p124, 'maxWorkerNum')];
    boxMore.visible = opened.length > 0;
    lbMore.text = Language.newFunctions;
    listMore.itemRender = NewFunctionItem;
    listMore.repeatX = 1;
    listMore.array = opened;
    btnOK.clickHandler = () => this.destroy();
    TipsManager.instance.hideGains();
    celebrate(this.ui);
  }
}
