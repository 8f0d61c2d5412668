import type { ItemVO } from '#data/item/ItemVO';
import { GuildFeastFireworksItemUI } from '#ui/guildFeast/GuildFeastFireworksItem';

/** Something that fireworks may bring. */
export class GuildFeastFireworksItem extends GuildFeastFireworksItemUI {
  set dataSource(item: ItemVO | null) {
    this.item.dataSource = item;
    this.lblProbability.text = '';
  }
}
