import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';

export const leafEventFeature: Feature = {
  ways: {
    [eOpenRefId.boxEvent]: 'LeafEventView',
    [eOpenRefId.leafEvent]: 'LeafEventView',
    [eOpenRefId.leafEventAuto]: 'LeafEventView',
  },
};
