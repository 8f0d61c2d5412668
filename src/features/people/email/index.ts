import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { showAnswerReward } from '#kit/reward/showReward';
import { UIHelper } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { emailCtrl } from './badges';
import { EmailProxy } from './EmailProxy';

/** In-game mails, with attachments that the player can claim. */
export const emailFeature: Feature = {
  proxies: [EmailProxy],
  ways: { [eOpenRefId.email]: 'EmailView' },
  badges: [emailCtrl],
  login: { [CmdCode.EmailList]: { send: () => EmailProxy.re.cmdEmailListReqMsg() } },
  after: {
    [CmdCode.EmailReceive]: showAnswerReward,
    // Show a tip if no mail was deleted: the server keeps unread mails and mails with unclaimed attachments.
    [CmdCode.EmailDelete]: ({ deleteIds }) =>
      deleteIds.length === 0 && UIHelper.showTips(Language.LanguageEmail.noMailToDelNow),
  },
};
