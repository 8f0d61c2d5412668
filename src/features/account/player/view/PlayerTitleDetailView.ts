import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import type { DesignationRef } from '#data/ref/tables/PlayerRefs';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { PlayerTitleDetailViewUI } from '#ui/player/PlayerTitleDetailView';
import { titleAttributeRows } from '../titleAttributes';

const { designation } = CmdPlayerPersonalityType;

/** Shows a player title. The button activates the title's bonuses. After that, it wears or removes the title. */
export class PlayerTitleDetailView extends view(PlayerTitleDetailViewUI)<DesignationRef> {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.ChangePlayerPersonality, CmdCode.ActiveDesignation, CmdCode.DesignationList], this.updateUI);
  }

  protected override onInitUI(): void {
    this.ui.btnAction.clickHandler = () => this.act();
  }

  protected override updateUI(): void {
    const { viewTitle, txtTime, txtDesc, listAttr, btnAction } = this.ui;
    viewTitle.setData(this.args, false);
    txtDesc.text = this.args.desc;
    listAttr.array = titleAttributeRows(this.args);
    txtTime.text = PlayerProxy.re.getTitleTimeLimitStr(this.args.designationRefId);
    btnAction.label = this.needsActivation ? Language.p625 : this.isWorn ? Language.p626 : Language.p627;
  }

  private get needsActivation(): boolean {
    return PlayerProxy.re.getDesignationInfo(this.args.designationRefId)?.active === false;
  }

  private get isWorn(): boolean {
    return GlobalData.player.titleId === this.args.designationRefId;
  }

  private act(): void {
    const { designationRefId: id } = this.args;
    const { needsActivation: waitsForStart, isWorn } = this;
    const refusal = waitsForStart || isWorn ? '' : wearError(id);
    if (refusal) gameHooks.showTips(refusal);
    else
      void submit(this.ui.btnAction, () =>
        waitsForStart
          ? PlayerProxy.re.requestActiveDesignation(id)
          : PlayerProxy.re.requestChangePlayerPersonality(designation, isWorn ? 0 : id),
      );
  }
}

function wearError(id: number): string {
  const title = PlayerProxy.re.getDesignationInfo(id);
  if (!title) return Language.p628;
  const end = longToNumber(title.overTime);
  return end > 0 && TimerUtils.serverTime > end ? Language.p630 : '';
}
