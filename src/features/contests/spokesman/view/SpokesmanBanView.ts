/*
 * Shows the player a running chat ban or flower ban with the hours and minutes left, and offers
 * two pranks as an answer. The end time and the penalty type come in as arguments, and the type
 * decides which image and label are visible. The view closes itself when the penalty has run out,
 * when it is lifted or after a prank was sent.
 */
import { checkPranksLeft, ePrank, PRANK_OPTION_IDS } from '#features/people/chat/pranks';
import type { ChatInteractItem } from '#features/people/chat/view/item/ChatInteractItem';
import { Hour, Minute } from '#framework/constants';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SpokesmanBanViewUI } from '#ui/spokesman/SpokesmanBanView';
import { SpokesmanProxy } from '../SpokesmanProxy';
import { PenaltyType } from '../SpokesmanRules';

/** Tells the player about a chat ban or flower ban by the spokesman. The player can answer with a prank. */
export class SpokesmanBanView extends view(SpokesmanBanViewUI)<readonly [end: number, type: PenaltyType]> {
  protected override listens(): EventHandlers {
    return {
      // Close the view when the penalty is lifted: the player can no longer answer with a prank.
      [CmdCode.SpokesmanPermissionCancelBc]: () => {
        // The check uses the penalty type of this view, so lifting a penalty of the other type
        // leaves it open.
        if (!SpokesmanProxy.re.infoVO.isUnder(this.args[1])) this.destroy();
      },
    };
  }

  protected override onInitUI(): void {
    const { list } = this.ui;
    list.renderHandler = ({ labCount }: ChatInteractItem) => {
      labCount.visible = false;
    };
    list.array = [ePrank.egg, ePrank.cloud];
    // A failed check leaves the view open. Otherwise the effect plays at once, and the view closes
    // without waiting for the reply to the request.
    list.tapHandler = (deed, cell) => {
      if (!checkPranksLeft(deed)) return;
      EffectHelper.playPrankEffect(deed);
      const doer = SpokesmanProxy.re.infoVO.doerOf(this.args[1]);
      void submit(cell, () =>
        SpokesmanProxy.re.sendSpokesmanPrankOtherReq(doer, PRANK_OPTION_IDS[deed as keyof typeof PRANK_OPTION_IDS]),
      );
      this.destroy();
    };
  }

  protected override updateUI(): void {
    const [end, type] = this.args;
    const left = end - TimerUtils.serverTime;
    // Close the view if the penalty is already over.
    if (left <= 0) {
      this.destroy();
      return;
    }
    const { imgBan1, imgBan2, lbBan1, lbBan2 } = this.ui;
    const isMute = type === PenaltyType.mute;
    for (const part of [imgBan1, lbBan1]) part.visible = isMute;
    for (const part of [imgBan2, lbBan2]) part.visible = !isMute;
    // Both values are rounded down and seconds are dropped: 1 hour, 30 minutes and 59 seconds
    // gives 1 and 30, and the last minute shows 0 and 0.
    const time = [Math.floor(left / Hour), Math.floor((left % Hour) / Minute)];
    lbBan1.text = StringUtil.format(Language.zz63, ...time);
    lbBan2.text = StringUtil.format(Language.zz64, ...time);
  }
}
