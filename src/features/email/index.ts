import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { emailCtrl } from './badges';
import { EmailProxy } from './EmailProxy';

export const emailFeature: Feature = {
  proxies: [EmailProxy],
  ways: { [eOpenRefId.email]: 'EmailView' },
  badges: [emailCtrl],
  login: { [CmdCode.EmailList]: { send: () => EmailProxy.re.cmdEmailListReqMsg() } },
  after: { [CmdCode.EmailReceive]: showAnswerReward },
};
