import { ItemVO } from '#data/item/ItemVO';
import type { ItemTalentBox } from '#features/partners/talent/view/item/ItemTalentBox';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { SuperFactoryProductionDialogUI } from '#ui/superFactory/SuperFactoryProductionDialog';
import type { SuperFactoryInfoVO } from '../SuperFactoryInfoVO';
import { SuperFactoryProxy } from '../SuperFactoryProxy';
import { eSuperFactoryType } from '../SuperFactoryRefs';
import { isTeamFull, padTeam } from '../SuperFactoryRules';
import { SuperFactoryUtil } from '../SuperFactoryUtil';

/** Dialog that starts a production with a team of five partners. */
export class SuperFactoryProductionDialog extends view(SuperFactoryProductionDialogUI, eOpenRefId.supper)<
  readonly [record: SuperFactoryInfoVO]
> {
  private team: readonly number[] = padTeam();

  private get product(): number {
    return this.args[0].ref?.product1 ?? 0;
  }

  protected override onInitUI(): void {
    const { listTalent, btnOnekey, btnStart } = this.ui;
    listTalent.renderHandler = (box: ItemTalentBox, index: number) => box.setMyTalentInfo(this.team[index]!);
    listTalent.tapHandler = () => {
      pushView(listTalent, 'SuperFactoryDispatchDialog', [this.team, (team) => this.choose(team)]);
    };
    btnOnekey.clickHandler = () => this.chooseBest();
    btnStart.clickHandler = () => this.start();
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid73, this.ui.btnOnekey);
    this.setGuideUI(CGuideUid.uid74, this.ui.btnStart);
  }

  protected override updateUI(): void {
    const { ui, product } = this;
    const row = SuperFactoryUtil.getSuperFactoryReward(this.args[0].level, product);
    const item = new ItemVO(product);
    ui.labName.text = item.itemName;
    ui.lmgProduction.skin = item.getItemIcon();
    ui.labProductionTime.text = TimerUtils.getLeftTime(row?.time ?? 0);
    ui.labProductionNum.text = `x${MathUtil.brief(row?.resources ?? 0)}`;
    ui.labDesc.text = `(${row?.type === eSuperFactoryType.fixed ? Language.p744 : Language.p745})`;
    this.choose(padTeam());
  }

  private choose(team: readonly number[]): void {
    if (this.ui.destroyed) return;
    this.team = team;
    this.ui.listTalent.array = team;
    this.ui.txtPower.text = `${Language.p396}:${MathUtil.brief(SuperFactoryUtil.powerOf(team))}`;
  }

  private chooseBest(): void {
    this.choose(padTeam(SuperFactoryUtil.freeWorkers().map(({ talentRefId }) => talentRefId)));
    SuperFactoryUtil.tellChoice(this.team);
  }

  private start(): void {
    const [{ refId }] = this.args;
    if (isTeamFull(this.team))
      void submit(this.ui.btnStart, () => SuperFactoryProxy.re.sendSuperFactoryStart(refId, this.team, this.product));
    else gameHooks.showTips(Language.p746);
  }
}
