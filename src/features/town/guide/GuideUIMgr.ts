import type { Node } from '#engine/Node';
import type { GuideTarget } from '#framework/enums/guide';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { GuideTagUid } from './enums';
import type { GuideVO } from './GuideVO';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Guide ids of the controls that appeared or disappeared. */
    [NotifyName.GuideUIShow]: number | readonly number[];
  }
}

const entries = new Map<number, GuideTarget>();

const tell = (ids: number | readonly number[], isThere: boolean): void =>
  AppFacade.it.sendNotification(NotifyName.GuideUIShow, ids, String(isThere));

/** Controls that open views have registered for the guide, by guide id. */
export const GuideUIMgr = {
  has: (id: number): boolean => entries.has(id),
  get: (id: number): GuideTarget | null => entries.get(id) ?? null,

  /** Control that a step points to, or `null` if it doesn't exist now. */
  find(step: GuideVO): Node | null {
    const entry = entries.get(step.getUIId());
    return (typeof entry === 'function' ? entry(step.getExEInfo(), step) : entry) ?? null;
  },

  set(id: number, entry: GuideTarget | null | undefined, notify = true): void {
    if (!entry) return;
    Object.assign(entry, { [GuideTagUid]: id });
    entries.set(id, entry);
    if (notify) tell(id, true);
  },

  remove(id: number, notify = true): void {
    entries.delete(id);
    if (notify) tell(id, false);
  },

  removeList(ids: readonly number[]): void {
    for (const id of ids) entries.delete(id);
    tell(ids, false);
  },

  clear: (): void => entries.clear(),
};
