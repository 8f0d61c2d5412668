import { ItemUtils } from '#data/item/ItemUtils';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { pendingOutcome } from '#framework/net/sendOnce';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdReceptionBossScoreInfo } from '#protocol/net';
import { PlunderDialogUI } from '#ui/feast/PlunderDialog';
import { FeastProxy } from '../FeastProxy';
import { strengtheningFactor } from '../FeastRules';
import { confirmPurchase } from './confirmPurchase';
import { FeastPage } from './FeastPage';
import { withServerName } from './names';
import { plunderAllowance } from './SubBoss';

const { format } = StringUtil;

/** Dialog before the player plunders another player's boss score. Compares their power, and sells boosts. */
export class PlunderDialog extends view(PlunderDialogUI, eOpenRefId.Feast, FeastPage)<
  readonly [target: CmdReceptionBossScoreInfo, uuid: string]
> {
  protected override listens(): EventHandlers {
    return { ...super.listens(), [CmdCode.ReceptionBossLootOthers]: () => this.destroy() };
  }

  protected override begin(): void {
    const { btnPlunder, cheer } = this.ui;
    const { re } = FeastProxy;
    btnPlunder.clickHandler = () => this.plunder();
    cheer.btnBuy.clickHandler = () =>
      confirmPurchase(cheer, this.nextCheer, Language.w143, re.sendReceptionStrengtheningBuyCount);
  }

  /** The target's current row in the boss ranking; undefined if the target is no longer listed. */
  private get listed(): CmdReceptionBossScoreInfo | undefined {
    const [{ playerId }] = this.args;
    return FeastProxy.re.getBoss()?.scores.find((one) => one.playerId === playerId);
  }

  /** Reason why the target can't be plundered any more; empty if it can. */
  private get end(): string {
    const { re } = FeastProxy;
    const { listed } = this;
    if (longToNumber(re.getBoss()?.hp) <= 0) return Language.w164;
    if (!listed) return Language.feastNotListed;
    return listed.lootCount >= (re.getConfigRef()?.lootCount ?? 0) ? Language.feastSpared : '';
  }

  private get nextCheer() {
    return FeastProxy.re.getStrengthCountRef(FeastProxy.re.getStrengthCount() + 1);
  }

  protected override updateUI(): void {
    const { re } = FeastProxy;
    const { end } = this;
    // Don't close while the player's own plunder request is pending: its response closes the dialog.
    if (end && !pendingOutcome(this.ui.btnPlunder)) {
      gameHooks.showTips(end);
      this.destroy();
      return;
    }
    this.showTarget();
    const { cheer, lbBonus, lbEach, lbLeft, lbOwnPower } = this.ui;
    const { strengtheningCount = 0, strengtheningEffect = 0 } = re.getConfigRef() ?? {};
    const count = re.getStrengthCount();
    const power = TalentProxy.re.serverTotalPower * strengtheningFactor(count, strengtheningEffect);
    lbOwnPower.text = MathUtil.brief(power);
    lbBonus.text = `+${(strengtheningEffect * count) / 100}%`;
    lbEach.text = format(Language.feastCheerEach, strengtheningEffect / 100);
    lbLeft.text = format(Language.feastCheersLeft, strengtheningCount - count);
    cheer.visible = count < strengtheningCount;
    cheer.show(ItemUtils.design2itemList(this.nextCheer?.cost)[0] ?? null);
  }

  private showTarget(): void {
    const target = this.listed ?? this.args[0];
    const { imgHead, lbGain, lbLooted, lbName, lbPower, lbScore } = this.ui;
    const { lootCount = 0, lootPercent = 0 } = FeastProxy.re.getConfigRef() ?? {};
    imgHead.skin = PathUtil.getHeadImgUrl(target.avatar);
    lbName.text = withServerName(target.serverId, target.playerName);
    lbPower.text = format(Language.feastPower, MathUtil.brief(longToNumber(target.power)));
    lbLooted.text = format(Language.feastLooted, target.lootCount, lootCount);
    lbScore.text = format(Language.feastScore, longToNumber(target.score));
    lbGain.text = format(Language.feastGain, lootPercent);
  }

  private plunder(): void {
    const [{ playerId }, uuid] = this.args;
    const boss = FeastProxy.re.getBoss();
    if (!boss || !plunderAllowance(boss).isFree) gameHooks.showTips(Language.p997);
    else void submit(this.ui.btnPlunder, () => FeastProxy.re.sendReceptionBossLootOthers(boss.refId, playerId, uuid));
  }
}
