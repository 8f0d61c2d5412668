import { GlobalData } from '#data/player/GlobalData';
import { InteractionOptionRefMgr } from '#data/ref/tables/PlayerRefs';
import type { EventHandlers } from '#framework/facade/EventMap';
import { SMediator } from '#framework/view/SMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { CmdCode } from '#protocol/codes';

/**
 * Delay before a prank from the player's absence is shown. If another view covers the street by then, the delay starts
 * again on the player's return.
 */
const PRANK_DELAY_MS = 5000;

/** Plays pranks by other players on the street: eggs and thunderclouds. */
export class StreetPranks extends SMediator {
  static override readonly NAME: string = 'StreetPranks';

  protected override listens(): EventHandlers {
    return {
      [CmdCode.PlayerPrankBc]: ({ prank }) => {
        if (prank?.targetId === GlobalData.player.playerId) this.play(prank.prankOptId);
      },
      [CmdCode.SpokesmanPrankOtherBc]: ({ prankOptId }) => this.play(prankOptId),
    };
  }

  override onRegister(): void {
    const { prank } = GlobalData.player;
    if (!prank?.loginShow) return;
    prank.loginShow = false;
    this.playLater(prank.prankOptId);
  }

  private playLater(option: number): void {
    this.owner.timer(PRANK_DELAY_MS, () => {
      if (ViewMgr.it.isOnStreet) this.play(option);
      else whenOnStreet(() => this.playLater(option));
    });
  }

  private play(option: number): void {
    EffectHelper.playPrankEffect(InteractionOptionRefMgr.it.getInteractionOptionRef(option)?.operateRefId ?? 0);
  }
}
