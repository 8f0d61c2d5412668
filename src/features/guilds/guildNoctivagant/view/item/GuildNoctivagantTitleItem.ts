import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { GuildNoctivagantTitleItemUI } from '#ui/guildNoctivagant/item/GuildNoctivagantTitleItem';
import { GuildNoctivagantRefMgr } from '../../GuildNoctivagantRefs';

/** Title (theme) of today's guild patrol. A tap shows which clothes match the theme. */
export class GuildNoctivagantTitleItem extends GuildNoctivagantTitleItemUI {
  show(stage: number, titleId: number): void {
    this.lbTitle.text = GuildNoctivagantRefMgr.it.getTitleRef(titleId)?.title ?? '';
    this.on('click', this, () => DressUtil.openDressCollocationTipsView(stage, true));
  }
}
