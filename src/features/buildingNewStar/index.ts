/*
 * Installs the audition limit as a function, so the config is read at each call; a missing row
 * gives 0.
 */
import { kitHooks } from '#kit/hooks';
import type { Feature } from '#platform/Feature';
import { BuildingStarNewConfigRefMgr } from './BuildingStarNewRefs';

export const buildingNewStarFeature: Feature = {
  plug() {
    kitHooks.auditionLimit = () =>
      BuildingStarNewConfigRefMgr.it.getBuildingStarNewConfigRefDicttRefById(1)?.pkCount ?? 0;
  },
};
