import { contest } from '#features/wardrobe/dress/contest';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { ObservatoryProxy } from './ObservatoryProxy';

/** Lets the player choose an outfit, then starts the player's feast. */
export const holdFeast = (activityId: string, from: string): Promise<unknown> =>
  contest({ type: DressType.Observatory, from }, async (clothes) => {
    await ObservatoryProxy.re.sendObservatoryFeastStart(activityId, clothes);
    return null;
  });
