import { contest } from '#features/wardrobe/dress/contest';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { ObservatoryProxy } from './ObservatoryProxy';

/** She dresses for her feast, which begins as soon as she is ready. */
export const holdFeast = (activityId: string, from: string): Promise<unknown> =>
  contest({ type: DressType.Observatory, from }, async (clothes) => {
    await ObservatoryProxy.re.sendObservatoryFeastStart(activityId, clothes);
    return null;
  });
