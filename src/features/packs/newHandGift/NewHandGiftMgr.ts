import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { Second } from '#framework/constants';
import { singleton } from '#framework/singleton';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdNewHandGiftInfo } from '#protocol/net';
import { newHandGiftRef } from './tables';

export type NewHandGiftRef = RowOf<typeof newHandGiftRef>;

const Rows = refs(newHandGiftRef, { id: 'get' });

/** The only pack for new players ("new hands"): the time of its sale, and whether the player has bought it. */
export class NewHandGiftMgr {
  static get it(): NewHandGiftMgr {
    return singleton(this);
  }

  readonly infos = new KeyedList<CmdNewHandGiftInfo>(({ refId }) => refId);

  updateInfo(records: readonly CmdNewHandGiftInfo[]): void {
    this.infos.patch(records);
  }

  getNewHandGiftRef = (refId = 1): NewHandGiftRef | null => Rows.it.get(refId);
  isBuy = (refId = 1): boolean => this.infos.get(refId)?.isBuy ?? false;
  getStartTime = (refId = 1): number => longToNumber(this.infos.get(refId)?.startTime);
  getEndTime = (refId = 1): number => this.getStartTime(refId) + (this.getNewHandGiftRef(refId)?.time ?? 0) * Second;

  clear(): void {
    this.infos.fill([]);
  }
}
