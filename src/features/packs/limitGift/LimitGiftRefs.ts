import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { GiftTrigger } from './LimitGiftRules';
import { limitGiftRef } from './tables';

export type LimitGiftRef = RowOf<typeof limitGiftRef>;

export class LimitGiftRefMgr extends refs(limitGiftRef, { id: 'getLimitGiftRefById', all: 'getLimitGiftRefs' }) {
  static override get it(): LimitGiftRefMgr {
    return singleton(this);
  }

  /** Ids of the items that trigger the offer of a pack when the player doesn't have enough of them. */
  readonly notEnoughItemRefId: readonly number[] = this.getLimitGiftRefs().flatMap(({ custom: [kind, item] }) =>
    kind === GiftTrigger.ItemShort && item ? item : [],
  );
}
