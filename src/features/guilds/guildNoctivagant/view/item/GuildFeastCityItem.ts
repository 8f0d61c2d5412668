import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { GuildFeastCityItemUI } from '#ui/guildNoctivagant/item/GuildFeastCityItem';
import { tonight } from '../../hours';

/** At the guild's house: how long tonight's patrol still lasts. */
export class GuildFeastCityItem extends GuildFeastCityItemUI {
  constructor() {
    super();
    clock.loop(Second, this, this.show);
    this.show();
  }

  private show(): void {
    this.lblTime.text = TimerUtils.leftTime(tonight().end - TimerUtils.serverTime);
  }
}
