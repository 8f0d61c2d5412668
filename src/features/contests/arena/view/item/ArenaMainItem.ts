import type { MessageBody } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import { ArenaMainItemUI } from '#ui/arena/item/ArenaMainItem';
import type { ArenaPartitionRef } from '../../ArenaRules';

export interface Gallery {
  readonly row: ArenaPartitionRef;
  /** Position among the shown galleries, from 1 at the top. Selects the picture. */
  readonly floor: number;
  /** Player highlighted in the gallery, with a label. */
  readonly guest?: { readonly personality: readonly MessageBody<CmdPlayerPersonality>[]; readonly text: string };
}

/** List item for a gallery of the arena. */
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
