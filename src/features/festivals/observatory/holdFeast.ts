import { DressType } from '#features/wardrobe/dress/DressUtil';
import { runContest } from '#features/wardrobe/dress/runContest';
import { ObservatoryProxy } from './ObservatoryProxy';

/** Lets the player choose an outfit, then starts the player's feast. */
export const holdFeast = (activityId: string, from: string): Promise<unknown> =>
  runContest({ type: DressType.Observatory, from }, async (clothes) => {
    await ObservatoryProxy.re.sendObservatoryFeastStart(activityId, clothes);
    return null;
  });
