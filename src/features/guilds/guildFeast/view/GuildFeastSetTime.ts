import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { GuildFeastSetTimeUI } from '#ui/guildFeast/GuildFeastSetTime';
import { feastOpeningTimes } from '../FeastRules';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';

/** Lets the host choose when the feast opens. */
export class GuildFeastSetTime extends view(GuildFeastSetTimeUI) {
  protected override updateUI(): void {
    const { it } = GuildFeastRefMgr;
    this.ui.list.array = feastOpeningTimes(it.momentOf(0), TimerUtils.serverTime, it.getTimeRefs(), it.getConfigRef());
  }
}
