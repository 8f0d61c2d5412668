import type { ItemVO } from '#data/item/ItemVO';
import { GuildFeastFireworksItemUI } from '#ui/guildFeast/GuildFeastFireworksItem';

/** Possible reward for setting off or watching fireworks. */
export class GuildFeastFireworksItem extends GuildFeastFireworksItemUI {
  set dataSource(item: ItemVO | null) {
    this.item.dataSource = item;
    this.lblProbability.text = '';
  }
}
