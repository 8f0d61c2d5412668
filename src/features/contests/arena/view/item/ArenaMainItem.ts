import type { Body } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import { ArenaMainItemUI } from '#ui/arena/item/ArenaMainItem';
import type { ArenaPartitionRef } from '../../ArenaRules';

export interface Gallery {
  readonly row: ArenaPartitionRef;
  /** Counted from the roof. */
  readonly floor: number;
  /** Who is pointed out among the listeners. */
  readonly guest?: { readonly personality: readonly Body<CmdPlayerPersonality>[]; readonly text: string };
}

/** A gallery of the hall. */
export class ArenaMainItem extends ArenaMainItemUI {
  set dataSource(gallery: Gallery) {
    const { floor, guest, row } = gallery;
    this.imgGallery.skin = `ui/arena/gallery_${floor}.png`;
    this.labName.text = row.buildingName;
    this.boxCur.visible = guest !== undefined;
    this.lbTip.text = guest?.text ?? '';
    if (guest) this.head.setData(guest.personality);
  }
}
