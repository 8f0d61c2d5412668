import { ItemUtils } from '#data/item/ItemUtils';
import { MainLineAutoFightMgr } from '#features/story/mainline/MainLineAutoFightMgr';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import { FightWinViewUI } from '#ui/battle/FightWinView';
import { FightProxy } from '../FightProxy';
import { FightType } from '../FightType';

const WORDS: Partial<Record<FightType, 'p400' | 'p401' | 'p402' | 'x135'>> = {
  [FightType.default]: 'p400',
  [FightType.guildBattle]: 'p400',
  [FightType.mainline]: 'p401',
  [FightType.bargainBoss]: 'p402',
  [FightType.climbing]: 'x135',
};

/** Victory view with the rewards. */
export class FightWinView extends view(FightWinViewUI)<FightType> {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
    this.isGuideReady = true;
  }

  protected override updateUI(): void {
    const { ui, args: type } = this;
    const { fightReport, fightReward, customReward } = FightProxy.re;
    const words = WORDS[type];
    const rewards = type === FightType.climbing ? [] : ItemUtils.server2itemList(fightReward ?? []);
    const [income = 0] = customReward;
    const speaker = fightReport?.selfLineup?.talent[0]?.talentRefId;
    ui.imgPerson.skin = speaker ? PathUtil.getPaintingLargeBase(speaker) : '';
    ui.lbDesc.text = words ? `${Language[words]}!` : '';
    ui.boxDesc.visible = words !== undefined;
    ui.boxSuperFactory.visible = type === FightType.superFactory;
    ui.boxStall.visible = type === FightType.stall;
    ui.lbStallReward.text = `${MathUtil.brief(Number(income))}/${Language.p403}`;
    ui.boxReward.visible = rewards.length > 0;
    showRewardGrid(ui.listItem, rewards);
    celebrate(ui, 'great', 'zhandoushengli');
    if (type !== FightType.mainline || !MainLineAutoFightMgr.it.canAutoFight) return;
    MainLineAutoFightMgr.it.updateAwardList(rewards);
    this.autoClose();
  }
}
