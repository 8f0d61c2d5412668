import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { GuildNoctivagantTitleItemUI } from '#ui/guildNoctivagant/item/GuildNoctivagantTitleItem';
import { GuildNoctivagantRefMgr } from '../../GuildNoctivagantRefs';

/**
 * Shows the title of today's guild patrol: the theme of the outfits. When the player taps it, shows which clothes
 * match.
 */
export class GuildNoctivagantTitleItem extends GuildNoctivagantTitleItemUI {
  show(stage: number, titleId: number): void {
    this.lbTitle.text = GuildNoctivagantRefMgr.it.getTitleRef(titleId)?.title ?? '';
    this.on('click', this, () => DressUtil.openDressCollocationTipsView(stage, true));
  }
}
