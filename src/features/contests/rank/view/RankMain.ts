import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { ViewClass } from '#framework/view/BaseMediator';
import { TabHostMediator } from '#framework/view/TabHostMediator';
import { view } from '#framework/view/view';
import { CmdRemoteFunction } from '#protocol/net';
import { RankMainUI } from '#ui/rank/RankMain';
import { rankCtrl } from '../badges';
import { RemoteProxy } from '../RemoteProxy';
import { RankDialog } from './RankDialog';
import { RankKfDialog } from './RankKfDialog';

const ACROSS = 1;

/**
 * Shows the rankings of the player's server in one tab, and the cross-server rankings in another. `subArgs` is the id
 * of the ranking to select in the first tab.
 */
export class RankMain extends view(RankMainUI, eOpenRefId.rank, TabHostMediator) {
  protected override getSubNameList(): readonly ViewClass[] {
    return [RankDialog, RankKfDialog];
  }

  protected override getSubArgs(index: number): unknown {
    return index === ACROSS ? undefined : this.args.subArgs;
  }

  override isTabOpen(index: number): boolean {
    return index !== ACROSS || RemoteProxy.re.getFuncOpen(CmdRemoteFunction.KuaFu_System_Rank);
  }

  protected override showLockTip(): void {
    gameHooks.showTips(Language.l6);
  }

  protected override setTabRedPoint(isOn: boolean): void {
    for (const [index, item] of this.tab.items.entries()) if (isOn) RPMgr.setNode(item, rankCtrl.path(index));
  }
}
