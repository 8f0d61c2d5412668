import { colour } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import type { PointerEvent } from '#engine/Stage';
import { eBUILDING_INDUSTRY_STATE } from '#framework/enums/buildings';
import { EFnId } from '#framework/enums/EFnId';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { BaseMediator } from '#framework/view/BaseMediator';
import { showCost, showFacts } from '#kit/view/subject';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import { BuildingBuildlDialogUI } from '#ui/building/BuildingBuildlDialog';
import { FightUtil } from '../../fight/FightUtil';
import { BuildingProxy } from '../BuildingProxy';
import { type BuildingRef, BuildingRefMgr } from '../BuildingRefs';
import { POSITION_LEVELS } from '../BuildingRules';

export type BuildArgs = readonly [building: number, source?: string];

/** Offers a shop for sale, or leads to what has to be done first. */
export class BuildingBuildlDialog extends BaseMediator<BuildingBuildlDialogUI, BuildArgs> {
  static override readonly NAME: string = 'BuildingBuildlDialog';
  static override readonly fnId: number = EFnId.industry;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new BuildingBuildlDialogUI());
  }

  protected override onInitUI(): void {
    const { btnGoto, btnBuild } = this.ui;
    btnGoto.clickHandler = () => this.goto();
    btnBuild.on('click', this, this.buy);
    this.show();
  }

  override onReopen(): void {
    this.show();
  }

  private get row(): BuildingRef {
    return BuildingRefMgr.it.getBuildingRefById(this.args[0])!;
  }

  private show(): void {
    const { ui, row } = this;
    const [building] = this.args;
    const locked = BuildingProxy.re.getIndustryInfoVO(building)?.state === eBUILDING_INDUSTRY_STATE.notUnlock;
    ui.imgBuilding.skin = PathUtil.getBuildingIcon(row.imgBuilding);
    ui.labBuildName.text = row.name;
    ui.htmlCount.text = row.desc;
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

  /** The way may lead to the shop before, which is shown here, too. */
  private goto(): void {
    const { args } = this;
    GetWayMgr.it.pushMediatorOfIdWithoutArgs(this.row.targetLocation);
    if (this.args === args) this.destroy();
  }

  private buy(tap: PointerEvent): void {
    const { refId, cost } = this.row;
    if (!ItemUtils.checkAndShowConsumeEnoughWithLog(cost, tap)) return;
    const { btnBuild } = this.ui;
    BeMgr.it.bindCode(btnBuild, CmdCode.UnlockIndustry);
    void sendOnce(btnBuild, () => BuildingProxy.re.sendUnlockIndustry(refId));
  }
}
