import type { Node } from '#engine/Node';
import type { GuideTarget } from '#framework/enums/guide';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { GuideTagUid } from './enums';
import type { GuideVO } from './GuideVO';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent when controls for the guide appear or disappear, with their guide ids. */
    [NotifyName.GuideUIShow]: number | readonly number[];
  }
}

const guideControls = new Map<number, GuideTarget>();

const notifyChange = (ids: number | readonly number[], isThere: boolean): void =>
  AppFacade.it.sendNotification(NotifyName.GuideUIShow, ids, String(isThere));

/** Controls that the guide can point to, by guide id. Views register their controls while they are open. */
export const GuideUIMgr = {
  has: (id: number): boolean => guideControls.has(id),
  get: (id: number): GuideTarget | null => guideControls.get(id) ?? null,

  /** Returns the control that a step points to, or `null` while the control doesn't exist. */
  find(step: GuideVO): Node | null {
    const entry = guideControls.get(step.getUIId());
    return (typeof entry === 'function' ? entry(step.getExEInfo(), step) : entry) ?? null;
  },

  set(id: number, entry: GuideTarget | null | undefined, notify = true): void {
    if (!entry) return;
    Object.assign(entry, { [GuideTagUid]: id });
    guideControls.set(id, entry);
    if (notify) notifyChange(id, true);
  },

  remove(id: number, notify = true): void {
    guideControls.delete(id);
    if (notify) notifyChange(id, false);
  },

  removeList(ids: readonly number[]): void {
    for (const id of ids) guideControls.delete(id);
    notifyChange(ids, false);
  },

  clear: (): void => guideControls.clear(),
};
