import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';

/** Random events for the shop owner, such as choosing between two options or sending a partner on an errand. */
export const leafEventFeature: Feature = {
  ways: {
    [eOpenRefId.boxEvent]: 'LeafEventView',
    [eOpenRefId.leafEvent]: 'LeafEventView',
    [eOpenRefId.leafEventAuto]: 'LeafEventView',
  },
};
