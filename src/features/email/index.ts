import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { emailCtrl } from './badges';
import { EmailProxy } from './EmailProxy';
import { EmailView } from './view/EmailView';

export const emailFeature: Feature = {
  proxies: [EmailProxy],
  ways: { [eOpenRefId.email]: EmailView },
  badges: [emailCtrl],
};
