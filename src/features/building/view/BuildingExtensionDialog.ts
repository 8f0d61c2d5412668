import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { EFnId } from '#framework/enums/EFnId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { BaseMediator, type Listens } from '#framework/view/BaseMediator';
import { showCost } from '#kit/view/subject';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import { BuildingExtensionDialogUI } from '#ui/building/BuildingExtensionDialog';
import { FightUtil } from '../../fight/FightUtil';
import { BuildingProxy } from '../BuildingProxy';
import { type IndustryLevelRef, IndustryLevelRefMgr } from '../BuildingRefs';
import { IndustryRefMgr } from '../IndustryRefs';

/** Raises a shop by one level. */
export class BuildingExtensionDialog extends BaseMediator<BuildingExtensionDialogUI, readonly [building: number]> {
  static override readonly NAME: string = 'BuildingExtensionDialog';
  static override readonly fnId: number = EFnId.industry;
  private level: IndustryLevelRef | null = null;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new BuildingExtensionDialogUI());
  }

  protected override listens(): Listens {
    return { ...super.listens(), [CmdCode.ItemBc]: this.showCost };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const [building] = this.args;
    const { ref, level, industryLevelRef } = BuildingProxy.re.getIndustryInfoVO(building)!.buildBaseInfoVO;
    const next = IndustryLevelRefMgr.it.getIndustryLevelRefById(level + 1);
    this.level = industryLevelRef;
    ui.imgBuilding.skin = PathUtil.getBuildingIcon(ref!.imgBuilding);
    ui.labName.text = `${ref!.name}LV.${level}`;
    ui.lbDesc.text = ref!.desc;
    ui.labCurMultiple.text = multiple(this.level);
    ui.labNextMultiple.text = multiple(next);
    ui.imgMultiple.visible = !!next;
    ui.labNextMultiple.visible = !!next;
    ui.lblUnlock.visible = IndustryRefMgr.it.getNextLevelUnlockArea(building, level);
    ui.viewSpeed.show(
      Language.perMinute,
      MathUtil.brief(FightUtil.getBuildingDollarProfit(building)),
      next ? MathUtil.brief(FightUtil.getBuildingDollarProfit(building, { level: level + 1 })) : '',
    );
    this.showCost();
    ui.btnExtension.on('click', this, this.extend);
    this.isGuideReady = true;
  }

  private get cost(): string {
    return this.level?.cost ?? '';
  }

  private showCost(): void {
    showCost(this.ui.list, this.cost);
  }

  private extend(tap: PointerEvent): void {
    if ((this.level?.refId ?? 0) >= IndustryLevelRefMgr.it.getMaxLevel()) {
      gameHooks.showTips(Language.p275);
      return;
    }
    if (!ItemUtils.checkAndShowConsumeEnoughWithLog(this.cost, tap)) return;
    const [building] = this.args;
    BeMgr.it.bindCode(this.ui.btnExtension, CmdCode.BuildingLevelUp);
    // Whoever opens this again before the answer sees the old price.
    void sendOnce(BuildingProxy.re.getIndustryInfoVO(building)!, () => BuildingProxy.re.sendBuildingLevelUp(building));
    this.destroy();
  }
}

const multiple = (row: IndustryLevelRef | null): string => (row ? `x${row.buffMultiple}${Language.p82}` : '');
