import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { GuildFeastCityItemUI } from '#ui/guildNoctivagant/item/GuildFeastCityItem';
import { patrolHours } from '../../hours';

/** Shows the time left in today's guild patrol (not in the feast), next to the guild's house in the city. */
export class GuildFeastCityItem extends GuildFeastCityItemUI {
  constructor() {
    super();
    clock.loop(Second, this, this.show);
    this.show();
  }

  private show(): void {
    this.lblTime.text = TimerUtils.leftTime(patrolHours().end - TimerUtils.serverTime);
  }
}
