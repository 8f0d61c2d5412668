import { ItemUtils } from '#data/item/ItemUtils';
import { getConstantRefNumbers } from '#data/ref/constants';
import type { GetWayItem } from '#features/goods/item/view/item/GetWayItem';
import { MainLineAutoFightMgr } from '#features/story/mainline/MainLineAutoFightMgr';
import { MainlineAutoFightState } from '#framework/enums/mainline';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import { MusicManager } from '#kit/sound/MusicManager';
import { FightLoseViewUI } from '#ui/battle/FightLoseView';
import { FightProxy } from '../FightProxy';
import { FightType } from '../FightType';

/** Defeat view. Lists ways to get stronger. */
export class FightLoseView extends view(FightLoseViewUI)<FightType> {
  protected override listens(): EventHandlers {
    return {
      [NotifyName.CLOSE_TARGET]: (name) => {
        if (name === this.mediatorName) this.destroy();
      },
    };
  }

  protected override onInitUI(): void {
    const { btnOK, listChannel } = this.ui;
    btnOK.clickHandler = () => this.destroy();
    listChannel.renderHandler = (row: GetWayItem, index: number) =>
      row.setData(listChannel.getItem(index)!, this.mediatorName);
  }

  protected override updateUI(): void {
    const { ui, args: type } = this;
    const { fightReport, fightReward } = FightProxy.re;
    const rewards = ItemUtils.server2itemList(fightReward ?? []);
    const speaker = fightReport?.selfLineup?.talent[0]?.talentRefId;
    ui.imgPerson.skin = speaker ? PathUtil.getPaintingLargeBase(`${speaker}-sad`) : '';
    ui.lbDesc.text = StringUtil.format(Language.fightLost, fightReport?.enemyLineup?.player?.nickname ?? '');
    ui.boxReward.visible = rewards.length > 0;
    showRewardGrid(ui.listItem, rewards);
    ui.listChannel.maxHeight = rewards.length > 0 ? 320 : 540;
    ui.listChannel.array = waysToStrength();
    MusicManager.ins().playSound('zhandoushibai');
    if (type === FightType.mainline && MainLineAutoFightMgr.it.canAutoFight)
      MainLineAutoFightMgr.it.autoState = MainlineAutoFightState.Fail;
  }
}

const waysToStrength = (): number[] =>
  getConstantRefNumbers('FightLoseViewBeStrongWay').filter(
    (way) => way !== eGetWayType.DyFirstRecharge || !gameHooks.hideRecharge(),
  );
