import { GlobalData } from '#data/player/GlobalData';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { EFnId } from '#framework/enums/EFnId';
import { BaseMediator, type Listens } from '#framework/view/BaseMediator';
import { CmdCode } from '#protocol/codes';
import { BuildingMakeMoneyDialogUI } from '#ui/building/BuildingMakeMoneyDialog';
import { FightUtil } from '../../fight/FightUtil';
import { BuildingProxy } from '../BuildingProxy';
import { speedText } from './parts';

/** What all shops earn together. */
export class BuildingMakeMoneyDialog extends BaseMediator<BuildingMakeMoneyDialogUI, readonly [source?: string]> {
  static override readonly NAME: string = 'BuildingMakeMoneyDialog';
  static override readonly fnId: number = EFnId.industry;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new BuildingMakeMoneyDialogUI());
  }

  protected override listens(): Listens {
    return {
      ...super.listens(),
      [CmdCode.BuildingLevelUp]: this.refresh,
      [CmdCode.IndustryTalentOpera]: this.refresh,
      [CmdCode.IndustryRecruitment]: this.refresh,
      [CmdCode.UnlockIndustry]: this.refresh,
    };
  }

  protected override onInitUI(): void {
    this.refresh();
  }

  private refresh(): void {
    const { listBuilding, lbIdAdd, lbTotal } = this.ui;
    const identity = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId);
    listBuilding.array = BuildingProxy.re.industryInfoVOs;
    lbIdAdd.text = `${(identity?.effect ?? 0) / 100}%`;
    lbTotal.text = speedText(FightUtil.getBuildingTotalDollarProfit());
  }
}
