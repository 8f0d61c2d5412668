import { GlobalData } from '#data/player/GlobalData';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { EFnId } from '#framework/enums/EFnId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BuildingMakeMoneyDialogUI } from '#ui/building/BuildingMakeMoneyDialog';
import { BuildingProxy } from '../BuildingProxy';
import { formatIncome } from './parts';

/** Lists all shops with their income. */
export class BuildingMakeMoneyDialog extends view(BuildingMakeMoneyDialogUI, EFnId.industry)<
  readonly [source?: string] | undefined
> {
  protected override listens(): EventHandlers {
    const { BuildingLevelUp, IndustryTalentOpera, IndustryRecruitment, LevelUpBc, UnlockIndustry } = CmdCode;
    return onAny([BuildingLevelUp, IndustryTalentOpera, IndustryRecruitment, LevelUpBc, UnlockIndustry], this.updateUI);
  }

  protected override updateUI(): void {
    const { listBuilding, lbIdAdd, lbTotal } = this.ui;
    const identity = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId);
    listBuilding.array = BuildingProxy.re.industryInfoVOs;
    lbIdAdd.text = `${(identity?.effect ?? 0) / 100}%`;
    lbTotal.text = formatIncome(FightUtil.getBuildingTotalDollarProfit());
  }
}
