import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber } from '#data/ref/constants';
import type { ItemTalentBox } from '#features/partners/talent/view/item/ItemTalentBox';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SuperFactoryPlunderDialogUI } from '#ui/superFactory/SuperFactoryPlunderDialog';
import type { SuperFactoryPlunderInfoVO } from '../SuperFactoryInfoVO';
import { SuperFactoryProxy } from '../SuperFactoryProxy';
import { isTeamFull, padTeam } from '../SuperFactoryRules';
import { SuperFactoryUtil } from '../SuperFactoryUtil';

/** Background pictures by difficulty of the raid, the easiest first. */
const BACKGROUNDS = [
  'ui/superFactory/new/cg_jd.png',
  'ui/superFactory/new/cg_pt.png',
  'ui/superFactory/new/cg_kn.png',
  'ui/superFactory/new/cg_jk.png',
];

/** Dialog before a raid: shows the target and the goods to win, and lets the player choose a team. */
export class SuperFactoryPlunderDialog extends view(SuperFactoryPlunderDialogUI, eOpenRefId.supper)<
  readonly [target: SuperFactoryPlunderInfoVO, factory: number]
> {
  private team: readonly number[] = padTeam();

  protected override listens(): EventHandlers {
    return {
      // The price of the power bonus depends on the player's level, so refresh the price after a level-up.
      ...onAny([CmdCode.SuperFactoryAddAtk, CmdCode.LevelUpBc], this.showPower),
      ...onAny([CmdCode.SuperFactoryInfo, CmdCode.SuperFactoryPlunderBc], this.showStakes),
      [CmdCode.SuperFactoryPlunderList]: this.refreshTarget,
      [CmdCode.SuperFactoryPlunderBuyCount]: this.showCount,
    };
  }

  /** Latest state of the raid target. Falls back to the dialog's argument if the server no longer lists the target. */
  private get target(): SuperFactoryPlunderInfoVO {
    return this.listed ?? this.args[0];
  }
  private get listed(): SuperFactoryPlunderInfoVO | undefined {
    const [{ playerId }] = this.args;
    return SuperFactoryProxy.re.getSuperFactoryPlunderInfos().find((one) => one.playerId === playerId);
  }

  protected override onInitUI(): void {
    const { listEnemy, listTalent, btnOnekey, btnPlunder, add } = this.ui;
    listEnemy.renderHandler = (box: ItemTalentBox, index: number) => box.setEnemyTalentInfo(listEnemy.getItem(index));
    listTalent.renderHandler = (box: ItemTalentBox, index: number) => box.setMyTalentInfo(this.team[index]!);
    listTalent.tapHandler = () => {
      pushView(listTalent, 'SuperFactoryPlunderDispatchDialog', [this.team, ({ talents }) => this.choose(talents)]);
    };
    btnOnekey.clickHandler = () => {
      this.choose(padTeam(SuperFactoryUtil.readyRaiders().map(({ talentRefId }) => talentRefId)));
      SuperFactoryUtil.tellChoice(this.team);
    };
    add.btnBuy.clickHandler = () => this.cheer();
    btnPlunder.clickHandler = () => this.plunder();
  }

  protected override updateUI(): void {
    const { ui, target } = this;
    ui.labName.text = target.name;
    ui.labGuild.text = `${Language.p48}:${target.playerInfo.guildName || Language.noGuild}`;
    ui.labEnemyPower.text = `${Language.x24}:${MathUtil.brief(target.power)}`;
    ui.head.setData(target.playerInfo.playerPersonality ?? []);
    ui.head.leadTo(target.playerInfo.playerId ?? 0);
    ui.listEnemy.array = target.talents;
    this.choose(padTeam());
    this.showStakes();
    void SuperFactoryProxy.re.sendSuperFactoryInfo();
  }

  /** Shows the target's current production, or closes the dialog if there is nothing left to raid. */
  private refreshTarget(): void {
    if (this.listed) this.showStakes();
    else this.destroy();
  }

  private showStakes(): void {
    const { ui, target } = this;
    const reward = target.reward();
    const item = reward.at(-1)?.itemRefId === eCURRENCY_INITIAL_TYPE.RENOWN ? reward.at(-2) : reward[0];
    ui.imgBg.skin = BACKGROUNDS[target.superFactoryPlunderRewardRef().refId - 1] ?? BACKGROUNDS[0]!;
    ui.imgItem.skin = item?.getItemIcon() ?? '';
    ui.labItemNum.text = item ? `${Math.floor(item.count)}` : '';
    ui.labPlunder.text = `${target.plunderedCount}/${SuperFactoryUtil.plunderLimit}`;
    this.showCount();
  }

  private showCount(): void {
    this.ui.labCount.text = `${SuperFactoryUtil.plundersLeft}/1`;
  }

  private choose(team: readonly number[]): void {
    if (this.ui.destroyed) return;
    this.team = team;
    this.ui.listTalent.array = team;
    this.showPower();
  }

  private showPower(): void {
    const { ui } = this;
    const cheers = SuperFactoryProxy.re.getAddAtkCount();
    const most = getConstantRefNumber('superFactoryPlunderAddAtkMaxCount');
    const power = SuperFactoryUtil.powerOf(this.team) * (1 + cheers / 100);
    ui.labMyPower.text = `${Language.x25}:${MathUtil.brief(power)}`;
    ui.labAddAtk.text = `+${cheers}%`;
    ui.labAddCount.text = StringUtil.format(Language.y56, most - cheers);
    ui.add.show(this.cheerCost[0] ?? null);
  }

  private get cheerCost() {
    return ItemUtils.design2itemList(GlobalData.player.playerLevelRef?.superFactoryAddAtkCost).slice(0, 1);
  }

  private cheer(): void {
    const most = getConstantRefNumber('superFactoryPlunderAddAtkMaxCount');
    if (SuperFactoryProxy.re.getAddAtkCount() >= most) gameHooks.showTips(Language.p741);
    else if (ItemUtils.checkAndShowConsumeEnough(this.cheerCost))
      void submit(this.ui.add.btnBuy, SuperFactoryProxy.re.sendSuperFactoryAddAtk);
  }

  private async plunder(): Promise<void> {
    const { target, team, ui } = this;
    const { playerId } = target;
    if (target.endTime <= TimerUtils.serverTime) {
      gameHooks.showTips(Language.p739);
      void SuperFactoryProxy.re.sendSuperFactoryPlunderList(this.args[1]);
    } else if (!isTeamFull(team)) gameHooks.showTips(Language.p740);
    else if (playerId === GlobalData.player.playerId) gameHooks.showTips(Language.x30);
    else {
      const send = () => SuperFactoryProxy.re.sendSuperFactoryPlunder(playerId, this.args[1], team);
      if (await submit(ui.btnPlunder, send)) this.destroy();
    }
  }
}
