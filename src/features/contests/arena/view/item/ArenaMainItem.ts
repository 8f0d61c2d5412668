import type { MessageBody } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import { ArenaMainItemUI } from '#ui/arena/item/ArenaMainItem';
import type { ArenaPartitionRef } from '../../ArenaRules';

/** Gallery in the arena's main view. Each gallery stands for a range of ranks. */
export interface ArenaGallery {
  readonly row: ArenaPartitionRef;
  /** Position in the displayed list of galleries (ranges of ranks), from 1 at the top. Selects the picture. */
  readonly floor: number;
  /** Portrait and label of the arena's leader or of the player. Undefined for all other galleries. */
  readonly guest?: { readonly personality: readonly MessageBody<CmdPlayerPersonality>[]; readonly text: string };
}

/** List item for a gallery of the arena, which covers a range of ranks. */
export class ArenaMainItem extends ArenaMainItemUI {
  set dataSource(gallery: ArenaGallery) {
    const { floor, guest, row } = gallery;
    this.imgGallery.skin = `ui/arena/gallery_${floor}.png`;
    this.labName.text = row.buildingName;
    this.boxCur.visible = guest !== undefined;
    this.lbTip.text = guest?.text ?? '';
    if (guest) this.head.setData(guest.personality);
  }
}
