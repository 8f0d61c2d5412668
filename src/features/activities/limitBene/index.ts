import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdRedPointType } from '#protocol/net';
import { LimitBeneProxy } from './LimitBeneProxy';

/** Packs with a purchase limit. Some unlock when the player has bought up other packs. */
export const limitBeneFeature: Feature = {
  proxies: [LimitBeneProxy],
  ways: { [eOpenRefId.LimitBene]: 'LimitBeneView' },
  badges: [new ServerBadge(eOpenRefId.LimitBene, CmdRedPointType.LimitBenefitsRed)],
  after: onAny([CmdCode.LimitBenefitsBuy, CmdCode.LimitBenefitsPurchaseBc], showAnswerReward),
};
