import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { Markup } from '#engine/text/markup';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { EFnId } from '#framework/enums/EFnId';
import { CGuideUid } from '#framework/enums/guide';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { showCost } from '#kit/view/subject';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BuildingExtensionDialogUI } from '#ui/building/BuildingExtensionDialog';
import { BuildingProxy } from '../BuildingProxy';
import { type IndustryLevelRef, IndustryLevelRefMgr } from '../BuildingRefs';
import type { IndustryInfoVO } from '../IndustryInfoVO';
import { IndustryRefMgr } from '../IndustryRefs';

/** Offers to raise a shop to its next level. */
export class BuildingExtensionDialog extends view(BuildingExtensionDialogUI, EFnId.industry)<
  readonly [building: number]
> {
  protected override listens(): EventHandlers {
    return { [CmdCode.ItemBc]: this.showCost };
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [building] = this.args;
    const { ref, level, industryLevelRef } = this.shop.buildBaseInfoVO;
    const next = IndustryLevelRefMgr.it.getIndustryLevelRefById(level + 1);
    ui.imgBuilding.skin = PathUtil.getBuildingIcon(ref!.imgBuilding);
    ui.labName.text = `${ref!.name}LV.${level}`;
    ui.htmlDesc.html = Markup.ours(ref!.desc);
    ui.labCurMultiple.text = multiple(industryLevelRef);
    ui.labNextMultiple.text = multiple(next);
    ui.imgMultiple.visible = !!next;
    ui.labNextMultiple.visible = !!next;
    // Hide the shop's income multiplier if the next level doesn't change it, as most levels don't.
    for (const part of [ui.lbSpeed, ui.boxSpeed]) {
      part.visible = next?.buffMultiple !== industryLevelRef?.buffMultiple;
    }
    ui.lblUnlock.visible = IndustryRefMgr.it.getNextLevelUnlockArea(building, level);
    ui.viewSpeed.show(
      Language.perMinute,
      MathUtil.brief(FightUtil.getBuildingDollarProfit(building)),
      next ? MathUtil.brief(FightUtil.getBuildingDollarProfit(building, { level: level + 1 })) : '',
    );
    this.showCost();
    ui.btnExtension.gray = !next;
    ui.btnExtension.clickHandler = (tap: PointerEvent) => this.extend(tap);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid50, this.ui.btnExtension);
  }

  private get shop(): IndustryInfoVO {
    return BuildingProxy.re.getIndustryInfoVO(this.args[0])!;
  }

  private get cost(): string {
    return this.shop.buildBaseInfoVO.industryLevelRef?.cost ?? '';
  }

  private showCost(): void {
    showCost(this.ui.list, this.cost);
  }

  private extend(tap: PointerEvent): void {
    const { shop } = this;
    if (shop.buildBaseInfoVO.level >= IndustryLevelRefMgr.it.getMaxLevel()) {
      gameHooks.showTips(Language.p275);
      return;
    }
    if (!ItemUtils.checkAndShowConsumeEnoughWithLog(this.cost, tap)) return;
    // A reopened dialog shows the old price until the server responds. `sendOnce` then prevents a second purchase.
    void submit(this.ui.btnExtension, () =>
      sendOnce(shop, () => BuildingProxy.re.sendBuildingLevelUp(shop.industryRefId)),
    );
    this.destroy();
  }
}

const multiple = (row: IndustryLevelRef | null): string => (row ? `x${row.buffMultiple}${Language.p82}` : '');
