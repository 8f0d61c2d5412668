import { GlobalData } from '#data/player/GlobalData';
import { InteractionOptionRefMgr } from '#data/ref/tables/PlayerRefs';
import type { EventHandlers } from '#framework/facade/EventMap';
import { SMediator } from '#framework/view/SMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { CmdCode } from '#protocol/codes';
import type { CmdPrankInfo } from '#protocol/net';

/**
 * Delay before the street shows a prank that happened while the player was offline. If another view covers the street
 * by then, the delay starts again when the player returns to the street.
 */
const PRANK_DELAY_MS = 5000;

/** Shows pranks that other players have played on this player, such as eggs and thunderclouds, on the street. */
export class StreetPranks extends SMediator {
  static override readonly NAME: string = 'StreetPranks';

  protected override listens(): EventHandlers {
    return {
      [CmdCode.PlayerPrankBc]: ({ prank }) => {
        if (prank?.targetId !== GlobalData.player.playerId) return;
        if (prank.loginShow) this.playMissed(prank);
        else this.play(prank.prankOptId);
      },
      [CmdCode.SpokesmanPrankOtherBc]: ({ prankOptId }) => this.play(prankOptId),
    };
  }

  override onRegister(): void {
    const { prank } = GlobalData.player;
    if (prank?.loginShow) this.playMissed(prank);
  }

  private playMissed(prank: CmdPrankInfo): void {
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
