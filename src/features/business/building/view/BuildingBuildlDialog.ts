import { colour } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import type { PointerEvent } from '#engine/Stage';
import { Markup } from '#engine/text/markup';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { eBUILDING_INDUSTRY_STATE } from '#framework/enums/buildings';
import { EFnId } from '#framework/enums/EFnId';
import { CGuideUid } from '#framework/enums/guide';
import type { EventHandlers } from '#framework/facade/EventMap';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { showCost, showFacts } from '#kit/view/subject';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BuildingBuildlDialogUI } from '#ui/building/BuildingBuildlDialog';
import { BuildingProxy } from '../BuildingProxy';
import { type BuildingRef, BuildingRefMgr } from '../BuildingRefs';
import { POSITION_LEVELS } from '../BuildingRules';

/** Arguments of the dialog that offers a shop for sale. */
export type BuildArgs = readonly [building: number, source?: string];

/** Offers a shop for sale. If it's still locked, a button leads to what the player must do first. */
export class BuildingBuildlDialog extends view(BuildingBuildlDialogUI, EFnId.industry)<BuildArgs> {
  protected override listens(): EventHandlers {
    return { [CmdCode.LevelUpBc]: this.updateUI };
  }

  protected override onInitUI(): void {
    const { btnGoto, btnBuild } = this.ui;
    btnGoto.clickHandler = () => this.goto();
    btnBuild.clickHandler = (tap: PointerEvent) => this.buy(tap);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid18, this.ui.btnBuild);
  }

  private get row(): BuildingRef {
    return BuildingRefMgr.it.getBuildingRefById(this.args[0])!;
  }

  protected override updateUI(): void {
    const { ui, row } = this;
    const [building] = this.args;
    const locked = BuildingProxy.re.getIndustryInfoVO(building)?.state === eBUILDING_INDUSTRY_STATE.notUnlock;
    ui.imgBuilding.skin = PathUtil.getBuildingIcon(row.imgBuilding);
    ui.labBuildName.text = row.name;
    ui.htmlCount.html = Markup.ours(row.desc);
    showFacts(ui.listFact, [
      [Language.perMinute, `+${MathUtil.brief(FightUtil.getBuildingDollarProfit(building, { level: 1, workers: 0 }))}`],
      [Language.workerRoom, `${GlobalData.player.playerLevelRef?.maxWorkerNum ?? 0} ${Language.people}`],
      [Language.partnerSeats, `${POSITION_LEVELS.length} ${Language.seats}`],
    ]);
    ui.labCondition.text = row.taskDesc;
    ui.labCondition.color = locked ? colour.bad : colour.good;
    showCost(ui.listCost, row.cost);
    ui.btnGoto.visible = locked;
    ui.btnBuild.visible = !locked;
  }

  /** Opens the shop that must be levelled up first. If the player doesn't own it, this dialog offers that shop. */
  private goto(): void {
    const { args } = this;
    GetWayMgr.it.pushMediatorOfIdWithoutArgs(this.row.targetLocation);
    if (this.args === args) this.destroy();
  }

  private buy(tap: PointerEvent): void {
    const { refId, cost } = this.row;
    if (!ItemUtils.checkAndShowConsumeEnoughWithLog(cost, tap)) return;
    void submit(this.ui.btnBuild, () => BuildingProxy.re.sendUnlockIndustry(refId));
  }
}
