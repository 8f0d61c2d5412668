import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { GuildFeastCityItemUI } from '#ui/guildNoctivagant/item/GuildFeastCityItem';
import { patrolHours } from '../../hours';

/** Shows the time until the end of today's guild patrol, next to the guild's house in the city. */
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
