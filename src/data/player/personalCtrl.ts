import { EFnId } from '#framework/enums/EFnId';
import { RPPath } from '#framework/enums/RPPath';
import { RPBaseCtrl } from '../redpoint/RPBaseCtrl';
import { RPPathMgr } from '../redpoint/RPPathMgr';
import { PlayerProxy } from './PlayerProxy';

/** New titles, avatars, frames and bubbles that the player has not looked at yet. */
class PersonalCtrl extends RPBaseCtrl {
  private readonly news = this.checker(EFnId.player, ({ prePath }) => {
    this.toggle(PlayerProxy.re.isNewTitle(), RPPathMgr.p2(prePath, RPPath.Change_Title));
    this.toggle(PlayerProxy.re.isNewPersonality(), RPPathMgr.p2(prePath, RPPath.Change_Personality));
  });

  /** At once: the answer that calls this changed what the open screen shows. */
  checkNewPersonality(): void {
    this.news.check();
  }
}

export const personalCtrl = new PersonalCtrl();
