import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import type { DesignationRef } from '#data/ref/tables/PlayerRefs';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { BaseMediator, type Listens } from '#framework/view/BaseMediator';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { PlayerTitleDetailViewUI } from '#ui/player/PlayerTitleDetailView';
import { attributeRows } from '../titleAttributes';

const { designation } = CmdPlayerPersonalityType;

/** One title: what it adds, how long it lasts, and whether she wears it. */
export class PlayerTitleDetailView extends BaseMediator<PlayerTitleDetailViewUI, DesignationRef> {
  static override readonly NAME: string = 'PlayerTitleDetailView';

  override init(): void {
    this.toDialog();
    this.setViewComponent(new PlayerTitleDetailViewUI());
  }

  protected override listens(): Listens {
    return { [CmdCode.ChangePlayerPersonality]: this.updateUI, [CmdCode.ActiveDesignation]: this.updateUI };
  }

  protected override onInitUI(): void {
    this.ui.listAttr.array = attributeRows(this.args);
    this.ui.txtDesc.text = this.args.desc;
    this.ui.btnAction.clickHandler = () => this.act();
    this.updateUI();
  }

  private updateUI(): void {
    const { viewTitle, txtTime, btnAction } = this.ui;
    viewTitle.setData(this.args, false);
    txtTime.text = PlayerProxy.re.getTitleTimeLimitStr(this.args.designationRefId);
    btnAction.label = this.waitsForStart ? Language.p625 : this.isWorn ? Language.p626 : Language.p627;
  }

  private get waitsForStart(): boolean {
    return PlayerProxy.re.getDesignationInfo(this.args.designationRefId)?.active === false;
  }

  private get isWorn(): boolean {
    return GlobalData.player.titleId === this.args.designationRefId;
  }

  private act(): void {
    const { designationRefId: id } = this.args;
    if (this.waitsForStart) {
      this.send(CmdCode.ActiveDesignation, () => PlayerProxy.re.requestActiveDesignation(id));
      return;
    }
    const refusal = this.isWorn ? '' : whyNotToWear(id);
    if (refusal) gameHooks.showTips(refusal);
    else {
      this.send(CmdCode.ChangePlayerPersonality, () =>
        PlayerProxy.re.requestChangePlayerPersonality(designation, this.isWorn ? 0 : id),
      );
    }
  }

  private send(code: CmdCode, ask: () => Promise<void>): void {
    BeMgr.it.bindCode(this.ui.btnAction, code);
    void sendOnce(this.ui.btnAction, ask);
  }
}

function whyNotToWear(id: number): string {
  const title = PlayerProxy.re.getDesignationInfo(id);
  if (!title) return Language.p628;
  const end = longToNumber(title.overTime);
  return end > 0 && TimerUtils.serverTime > end ? Language.p630 : '';
}
